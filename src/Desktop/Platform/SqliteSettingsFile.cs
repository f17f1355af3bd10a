using Microsoft.Data.Sqlite;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Stored settings in one SQLite file. A file that cannot be read is set aside and a new one begun.</summary>
public sealed class SqliteSettingsFile : ISettingsFile
{
    private readonly string _path;
    private SqliteConnection _connection;

    public SqliteSettingsFile(string path)
    {
        _path = path;
        _connection = Open();
    }

    public IReadOnlyDictionary<string, object> Load()
    {
        try
        {
            return Read();
        }
        catch (Exception failure) when (failure is SqliteException or InvalidCastException)
        {
            SetAside(failure);
            return Read();
        }
    }

    public void Commit(IReadOnlyDictionary<string, object?> changes)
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

    public void Dispose() => _connection.Dispose();

    private SqliteConnection Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
        var settings = new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        return connection;
    }

    private Dictionary<string, object> Read()
    {
        using var command = _connection.CreateCommand();
        // Untyped on purpose: the column keeps whole numbers, fractions and texts as what they are.
        command.CommandText = """
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = NORMAL;
            CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID;
            SELECT key, value FROM settings;
            """;
        using var rows = command.ExecuteReader();
        while (rows.FieldCount != 2)
            rows.NextResult();

        var values = new Dictionary<string, object>();
        while (rows.Read())
        {
            values[rows.GetString(0)] = rows.GetValue(1) switch
            {
                long number => (int)number,
                double number => (float)number,
                var value => (string)value,
            };
        }
        return values;
    }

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
