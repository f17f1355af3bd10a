using Microsoft.Data.Sqlite;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Stored settings in one SQLite file. A damaged file is set aside and a new one begun; after any other error, the file stays.</summary>
public sealed class SqliteSettingsFile : ISettingsFile
{
    private const int NotPermitted = 3, Busy = 5, Locked = 6, ReadOnly = 8, Corrupt = 11, Full = 13, CannotOpen = 14, NotADatabase = 26;

    /// <summary>Seconds to wait for another program's lock on the file.</summary>
    private const int BusyTimeout = 2;

    private static readonly string[] Endings = ["", "-wal", "-shm"];

    private readonly string _path;
    private SqliteConnection _connection;

    public SqliteSettingsFile(string path)
    {
        _path = path;
        try
        {
            _connection = Open(_path);
        }
        catch (SqliteException failure)
        {
            throw Explain(failure);
        }
    }

    public IReadOnlyDictionary<string, object> Load()
    {
        try
        {
            try
            {
                return Read(_connection);
            }
            catch (SqliteException damage) when (IsDamage(damage))
            {
                SetAside(damage);
                return Read(_connection);
            }
        }
        catch (SqliteException failure)
        {
            throw Explain(failure);
        }
    }

    public void Commit(IReadOnlyDictionary<string, object?> changes)
    {
        try
        {
            Write(changes);
        }
        catch (SqliteException failure)
        {
            throw Explain(failure);
        }
    }

    public void Dispose() => _connection.Dispose();

    private void Write(IReadOnlyDictionary<string, object?> changes)
    {
        using var transaction = _connection.BeginTransaction();
        using var set = _connection.CreateCommand();
        set.CommandText = "INSERT INTO settings (key, value) VALUES ($key, $value) ON CONFLICT (key) DO UPDATE SET value = $value";
        var setKey = set.Parameters.Add("$key", SqliteType.Text);
        var setValue = set.Parameters.Add(new SqliteParameter("$value", null));
        using var delete = _connection.CreateCommand();
        delete.CommandText = "DELETE FROM settings WHERE key = $key";
        var deleteKey = delete.Parameters.Add("$key", SqliteType.Text);

        foreach (var (key, value) in changes)
        {
            if (value == null)
            {
                deleteKey.Value = key;
                delete.ExecuteNonQuery();
            }
            else
            {
                setKey.Value = key;
                setValue.Value = value;
                set.ExecuteNonQuery();
            }
        }
        transaction.Commit();
    }

    private static SqliteConnection Open(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = BusyTimeout };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        return connection;
    }

    private static Dictionary<string, object> Read(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        // Half a saved game reads like a whole one, and would then replace the server's good copy.
        command.CommandText = "PRAGMA quick_check(1)";
        if (command.ExecuteScalar() is not "ok")
            throw new SqliteException("The file is damaged.", Corrupt);

        // Untyped on purpose: the column keeps whole numbers, fractions and texts as what they are.
        // Writing the version shows at once whether anything can be saved.
        // NORMAL keeps the game from waiting for the disk. A power cut may take the last changes, but leaves the file whole.
        command.CommandText = """
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = NORMAL;
            CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID;
            PRAGMA user_version = 1;
            SELECT key, value FROM settings;
            """;
        using var rows = command.ExecuteReader();
        while (rows.FieldCount != 2)
            rows.NextResult();

        var values = new Dictionary<string, object>();
        while (rows.Read())
        {
            object? value = rows.GetValue(1) switch
            {
                long number => (int)number,
                double number => (float)number,
                string text => text,
                _ => null,
            };
            if (value != null)
                values[rows.GetString(0)] = value;
        }
        return values;
    }

    /// <summary>
    /// Whether the file itself is damaged. Some damage looks like a missing permission or a newer format: it is
    /// recognised when a copy of the file fails too, while a new file beside it works.
    /// </summary>
    private bool IsDamage(SqliteException failure)
    {
        if (failure.SqliteErrorCode is Corrupt or NotADatabase)
            return true;
        if (failure.SqliteErrorCode is Busy or Locked or Full)
            return false;

        var trial = _path + ".trial";
        try
        {
            using (new FileStream(_path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite))
            {
            }
            DeleteTrial();
            if (!IsUsable(trial))
                return false;
            DeleteTrial();
            foreach (var ending in new[] { "", "-wal" }.Where(ending => File.Exists(_path + ending)))
                File.Copy(_path + ending, trial + ending);
            return !IsUsable(trial) && !Disk.IsFull(_path);
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        finally
        {
            DeleteTrial();
        }

        void DeleteTrial()
        {
            foreach (var ending in Endings)
                File.Delete(trial + ending);
        }
    }

    private static bool IsUsable(string path)
    {
        try
        {
            using var connection = Open(path);
            Read(connection);
            return true;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private StorageException Explain(SqliteException failure) => new(failure.SqliteErrorCode switch
    {
        // On a full disk, even reading can fail, with another error code: it needs a small file beside this one.
        Full => StorageError.DiskFull,
        _ when Disk.IsFull(_path) => StorageError.DiskFull,
        Busy or Locked => StorageError.InUse,
        NotPermitted or ReadOnly or CannotOpen => StorageError.NotAllowed,
        _ => StorageError.Other,
    }, failure);

    private void SetAside(Exception failure)
    {
        _connection.Dispose();
        var aside = $"{_path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        foreach (var ending in Endings)
        {
            if (File.Exists(_path + ending))
                File.Move(_path + ending, aside + ending, overwrite: true);
        }
        Log.WriteError($"The saved game could not be read ({failure.Message}). It was kept as {aside}, and a new one begins.");
        _connection = Open(_path);
    }
}
