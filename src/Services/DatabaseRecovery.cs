using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vostrel.Services;

/// <summary>Copies what can still be read of a damaged database into a new one, whose tables already exist.</summary>
internal sealed class DatabaseRecovery(SqliteConnection source, SqliteConnection target)
{
    /// <summary>SQLITE_IOERR_CORRUPTFS, which the library doesn't name.</summary>
    private const int DamagedDisk = 8458;

    public void Run()
    {
        Read(source, "PRAGMA cell_size_check = ON");
        // Otherwise a file that lacks its end can't be read at all.
        Read(source, "PRAGMA writable_schema = ON");
        Read(target, "PRAGMA foreign_keys = ON");
        using var whole = target.BeginTransaction();
        // Tables in the order in which they were made, so that a row comes after the one it refers to.
        foreach (var table in Read(target, "SELECT s.name, wr FROM sqlite_schema s JOIN pragma_table_list l ON l.name = s.name WHERE s.type = 'table' ORDER BY s.rowid"))
            Copy((string)table[0], hasRowIds: (long)table[1] == 0);
        whole.Commit();
    }

    private void Copy(string table, bool hasRowIds)
    {
        var known = Columns(source, table).Select(column => column.Name).ToHashSet();
        var columns = Columns(target, table).Where(column => known.Contains(column.Name)).ToList();
        if (columns.Count == 0)
            return;

        string[] keys = hasRowIds ? ["rowid"] : [.. columns.Where(column => column.IsKey).Select(column => column.Name)];
        var names = string.Join(", ", columns.Select(column => column.Name));
        using var find = Prepare(source, $"SELECT {names} FROM {table} WHERE {string.Join(" AND ", keys.Select((key, i) => $"{key} = ${i}"))}", keys.Length);
        using var add = Prepare(target, $"INSERT OR REPLACE INTO {table} ({names}) VALUES ({string.Join(", ", columns.Select((_, i) => $"${i}"))})", columns.Count);
        foreach (var key in FindKeys(table, keys))
        {
            foreach (var row in Read(find, key))
            {
                if (columns.Zip(row).All(cell => Fits(cell.Second, cell.First.Type)))
                    Read(add, row);
            }
        }
    }

    /// <summary>Finds as many keys as it can: a damaged page ends a scan, but from the other end, or along another index, there may be more to read.</summary>
    private IEnumerable<object[]> FindKeys(string table, string[] keys)
    {
        var ways = Read(source, $"SELECT i.name, c.name FROM pragma_index_list('{table}') i, pragma_index_info(i.name) c WHERE c.seqno = 0 AND NOT i.partial")
            .Select(index => (Along: $"INDEXED BY {index[0]}", Column: $"{index[1]}"))
            .Prepend((Along: "NOT INDEXED", Column: keys[0]));
        return ways
            .SelectMany(way => new[] { "ASC", "DESC" }.SelectMany(order =>
                Read(source, $"SELECT {string.Join(", ", keys)} FROM {table} {way.Along} ORDER BY {way.Column} {order}")))
            .DistinctBy(key => string.Join(' ', key));
    }

    private static IEnumerable<(string Name, string Type, bool IsKey)> Columns(SqliteConnection database, string table) =>
        Read(database, $"SELECT name, type, pk FROM pragma_table_info('{table}')").Select(column => ((string)column[0], (string)column[1], (long)column[2] > 0));

    /// <summary>Whether a value has its column's type: damage may also show as values that were never stored.</summary>
    private static bool Fits(object value, string type) => value switch
    {
        DBNull => true,
        long => type == "INTEGER",
        string => type == "TEXT",
        _ => type == "BLOB" && value is byte[],
    };

    private static SqliteCommand Prepare(SqliteConnection database, string sql, int arguments)
    {
        var command = database.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < arguments; i++)
            command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
        return command;
    }

    private static List<object[]> Read(SqliteConnection database, string sql)
    {
        using var command = Prepare(database, sql, 0);
        return Read(command);
    }

    /// <returns>The rows as far as they can be read.</returns>
    private static List<object[]> Read(SqliteCommand command, params object[] arguments)
    {
        for (var i = 0; i < arguments.Length; i++)
            command.Parameters[i].Value = arguments[i];
        var rows = new List<object[]>();
        try
        {
            using var reader = command.ExecuteReader();
            while (reader.Read())
            {
                var row = new object[reader.FieldCount];
                reader.GetValues(row);
                rows.Add(row);
            }
        }
        catch (SqliteException fault) when (IsLoss(fault))
        {
            // The rest is lost, or belongs to a lost player.
        }
        return rows;
    }

    /// <summary>Whether rows are lost for good. Other errors, such as a full disk, are temporary, and the rows can be read later.</summary>
    private static bool IsLoss(SqliteException fault) =>
        fault.SqliteErrorCode is SQLITE_ERROR or SQLITE_CORRUPT or SQLITE_CONSTRAINT or SQLITE_MISMATCH or SQLITE_NOTADB
        || fault.SqliteExtendedErrorCode is SQLITE_IOERR_READ or SQLITE_IOERR_SHORT_READ or DamagedDisk;
}
