using Microsoft.Data.Sqlite;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Stored settings in one SQLite file. Only a file that is damaged is set aside, and a new one begun.</summary>
public sealed class SqliteSettingsFile : ISettingsFile
{
    private const int NotPermitted = 3, Busy = 5, Locked = 6, ReadOnly = 8, Corrupt = 11, Full = 13, CannotOpen = 14, NotADatabase = 26;

    /// <summary>Seconds to wait for another program's hold on the file.</summary>
    private const int Patience = 2;

    private readonly string _path;
    private SqliteConnection _connection;

    public SqliteSettingsFile(string path)
    {
        _path = path;
        try
        {
            _connection = Open();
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
                return Read();
            }
            catch (SqliteException damage) when (damage.SqliteErrorCode is Corrupt or NotADatabase)
            {
                SetAside(damage);
                return Read();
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

    private SqliteConnection Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
        var settings = new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false, DefaultTimeout = Patience };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        return connection;
    }

    private Dictionary<string, object> Read()
    {
        using var command = _connection.CreateCommand();
        // Untyped on purpose: the column keeps whole numbers, fractions and texts as what they are.
        // Writing the version shows at once whether anything can be saved.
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

    private StorageException Explain(SqliteException failure) => new(failure.SqliteErrorCode switch
    {
        // Without room, even reading can fail in other words: it needs a small file beside this one.
        Full => StorageTrouble.DiskFull,
        _ when Disk.IsFull(_path) => StorageTrouble.DiskFull,
        Busy or Locked => StorageTrouble.InUse,
        NotPermitted or ReadOnly or CannotOpen => StorageTrouble.NotAllowed,
        _ => StorageTrouble.Other,
    }, failure);

    private void SetAside(Exception failure)
    {
        _connection.Dispose();
        var aside = $"{_path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        foreach (var ending in new[] { "", "-wal", "-shm" })
        {
            if (File.Exists(_path + ending))
                File.Move(_path + ending, aside + ending, overwrite: true);
        }
        Log.Write($"The saved game could not be read ({failure.Message}). It was kept as {aside}, and a new one begins.");
        _connection = Open();
    }
}
