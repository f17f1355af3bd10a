namespace Vostrel.Engine;

/// <summary>
/// The persistent key-value store: reads and writes happen in memory at once, and a background
/// thread hands the changes of whole frames to the file within half a second.
/// </summary>
public sealed class StoredSettings : IDisposable
{
    private static readonly TimeSpan WriteEvery = TimeSpan.FromMilliseconds(400);

    private readonly Dictionary<string, object> _values = [];
    private readonly ISettingsFile? _file;
    private readonly Thread? _writer;
    private readonly Dictionary<string, object?> _frame = [];
    private readonly Lock _pendingLock = new();
    private readonly Lock _commitLock = new();
    private readonly ManualResetEventSlim _stop = new();
    private Dictionary<string, object?> _pending = [];
    private volatile StorageException? _fault;

    /// <param name="file">Null keeps everything in memory only.</param>
    public StoredSettings(ISettingsFile? file = null)
    {
        _file = file;
        if (file == null)
            return;

        foreach (var (key, value) in file.Load())
        {
            // NaN and infinity spread through every calculation, and one is enough to stop the game.
            if (value is float number && !float.IsFinite(number))
                Remember(key, null);
            else
                _values[key] = value;
        }

        _writer = new Thread(WriteBehind) { IsBackground = true, Name = "settings" };
        _writer.Start();
    }

    /// <summary>Why the latest changes are not in the file yet; null while all is well. The background thread keeps retrying.</summary>
    public StorageException? Fault => _fault;

    public IEnumerable<string> Keys => _values.Keys;

    /// <summary>Each value is an int, a float or a string.</summary>
    public IEnumerable<KeyValuePair<string, object>> Values => _values;

    public bool Has(string key) => _values.ContainsKey(key);

    public int GetInt(string key, int fallback = 0) =>
        _values.TryGetValue(key, out var value) && value is int number ? number : fallback;

    /// <summary>Yes is stored as the number 1.</summary>
    public bool GetBool(string key) => GetInt(key) == 1;

    /// <summary>Reads ints as well: on its way through a profile, 3.0 becomes 3.</summary>
    public float GetFloat(string key, float fallback = 0) =>
        !_values.TryGetValue(key, out var value) ? fallback : value is float number ? number : value is int whole ? whole : fallback;

    public string GetString(string key, string fallback = "") =>
        _values.TryGetValue(key, out var value) && value is string text ? text : fallback;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);

    /// <summary>Adds 1 to a number.</summary>
    /// <returns>The new number.</returns>
    public int CountUp(string key)
    {
        var count = GetInt(key) + 1;
        SetInt(key, count);
        return count;
    }

    /// <summary>NaN and infinity leave the value as it is: they spread through every calculation, and can't be stored.</summary>
    public void SetFloat(string key, float value)
    {
        if (float.IsFinite(value))
            Set(key, value);
    }

    public void SetString(string key, string value) => Set(key, value);

    public void Delete(string key)
    {
        if (_values.Remove(key))
            Remember(key, null);
    }

    /// <summary>Ends the current batch: what was written since the last call is stored together or not at all.</summary>
    public void EndFrame()
    {
        if (_frame.Count == 0)
            return;

        lock (_pendingLock)
        {
            foreach (var (key, value) in _frame)
                _pending[key] = value;
        }
        _frame.Clear();
    }

    /// <summary>Returns when every change made so far is in the file, or <see cref="Fault"/> says why not.</summary>
    public void Flush()
    {
        EndFrame();
        Commit();
    }

    private void Commit()
    {
        if (_file == null)
            return;

        lock (_commitLock)
        {
            Dictionary<string, object?> batch;
            lock (_pendingLock)
            {
                batch = _pending;
                if (batch.Count == 0)
                    return;
                _pending = [];
            }

            try
            {
                _file.Commit(batch);
                _fault = null;
            }
            catch (Exception failure)
            {
                // The batch goes back under whatever was written since, so nothing is lost while the disk is full.
                lock (_pendingLock)
                {
                    foreach (var (key, value) in batch)
                        _pending.TryAdd(key, value);
                }
                if (_fault == null)
                    Log.WriteError($"Settings could not be saved: {failure.Message}");
                _fault = failure as StorageException ?? new StorageException(StorageError.Other, failure);
            }
        }
    }

    public void Dispose()
    {
        if (_stop.IsSet)
            return;

        _stop.Set();
        _writer?.Join();
        Flush();
        _file?.Dispose();
    }

    private void Set(string key, object value)
    {
        if (_values.TryGetValue(key, out var old) && old.Equals(value))
            return;

        _values[key] = value;
        Remember(key, value);
    }

    private void Remember(string key, object? value)
    {
        if (_file != null)
            _frame[key] = value;
    }

    private void WriteBehind()
    {
        while (!_stop.Wait(WriteEvery))
            Commit();
    }
}
