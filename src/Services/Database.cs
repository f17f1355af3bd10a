using System.Collections.Concurrent;
using System.Data;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vostrel.Services;

/// <summary>
/// One SQLite file, with one thread for all jobs. Each job runs alone and is stored whole or not at all.
/// Jobs that arrive meanwhile share the next transaction, so that a crowd waits for few writes.
/// </summary>
internal sealed class Database : IDisposable
{
    private const int MaxJobsTogether = 64;

    private static readonly TimeSpan CheckpointEvery = TimeSpan.FromSeconds(5);

    private readonly BlockingCollection<Job> _jobs = [];
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly Lock _checkpoint = new();
    private readonly Timer _timer;
    private readonly Thread _thread;
    private readonly string _path;
    private readonly string _schema;
    private readonly Action<Exception>? _fault;
    private SqliteConnection _connection = null!;
    private SqliteConnection _checkpoints = null!;

    /// <summary>
    /// A damaged file is set aside, now or when the damage shows, and what can still be read of it is carried over.
    /// Lost players are restored when their games upload their profiles again.
    /// </summary>
    /// <param name="fault">Called when that has happened: no player notices, but whoever runs the servers should look at the disk.</param>
    public Database(string path, string schema, Action<Exception>? fault = null)
    {
        _path = path;
        _schema = schema;
        _fault = fault;
        OpenOrRepair();
        _timer = new Timer(_ => Checkpoint(), null, CheckpointEvery, CheckpointEvery);
        _thread = new Thread(Work) { IsBackground = true, Name = "services database" };
        _thread.Start();
    }

    /// <summary>Holds what can be read of a damaged database until it takes its place.</summary>
    private string SavedPath => _path + ".new";

    private bool IsOpen => _connection.State == ConnectionState.Open;

    /// <summary>Runs work in a transaction. The result arrives once the changes are stored.</summary>
    public Task<T> Transact<T>(Func<T> work)
    {
        var job = new Job<T>(work);
        _jobs.Add(job);
        return job.Result;
    }

    /// <summary>Arguments are bound to $0, $1 and so on.</summary>
    /// <returns>The number of rows changed.</returns>
    public int Execute(string sql, params object?[] arguments) => Prepare(sql, arguments).ExecuteNonQuery();

    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params object?[] arguments)
    {
        var rows = new List<T>();
        using var reader = Prepare(sql, arguments).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));

        return rows;
    }

    public void Dispose()
    {
        using (var stopped = new ManualResetEvent(false))
        {
            if (_timer.Dispose(stopped))
                stopped.WaitOne();
        }

        _jobs.CompleteAdding();
        _thread.Join();
        Close();
    }

    private void Work()
    {
        var together = new List<Job>();
        foreach (var first in _jobs.GetConsumingEnumerable())
        {
            together.Add(first);
            while (together.Count < MaxJobsTogether && _jobs.TryTake(out var next))
                together.Add(next);

            var fault = IsOpen ? Run(together) : null;
            if (!IsOpen || IsDamage(fault) || together.Exists(job => IsDamage(job.Fault)))
                fault = RepairAndRetry(together);
            foreach (var job in together)
                job.Finish(fault);

            together.Clear();
        }
    }

    private static bool IsDamage(Exception? fault) => fault is SqliteException { SqliteErrorCode: SQLITE_NOTADB or SQLITE_CORRUPT };

    /// <summary>
    /// Whether the file's header is damaged, which can look like a missing permission or a newer format. Where the file is writable,
    /// only a log that belongs to another user looks the same, and then everything is carried over.
    /// </summary>
    private bool IsDamagedHeader(SqliteException fault)
    {
        try
        {
            using (new FileStream(_path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite))
                return fault.SqliteExtendedErrorCode == SQLITE_READONLY
                    // A mere error may also come from tables that a later version has changed: they are whole.
                    || fault.SqliteErrorCode == SQLITE_ERROR && fault.Message.Contains("unsupported file format", StringComparison.Ordinal);
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private void Open()
    {
        _connection = Connect(_path);
        _checkpoints = Connect(_path);
        try
        {
            // A checkpoint waits for the disk, so it runs on the second connection, where no player waits for it.
            // The first one only checkpoints a log that never finds a pause to start over, once it has this many pages.
            Execute("PRAGMA journal_mode = WAL");
            Execute("PRAGMA synchronous = NORMAL");
            Execute("PRAGMA wal_autocheckpoint = 10000");
            Execute("PRAGMA foreign_keys = ON");
            if (Query("PRAGMA quick_check(1)", row => row.GetString(0)) is not ["ok"])
                throw new SqliteException("The database is damaged.", SQLITE_CORRUPT);

            Execute(_schema);
        }
        catch
        {
            Close();
            throw;
        }
    }

    private void OpenOrRepair()
    {
        // This process, or the one before it, stopped half-way through replacing a damaged database.
        if (!File.Exists(_path) && File.Exists(SavedPath))
            Replace(_path, by: SavedPath);
        try
        {
            Open();
        }
        catch (SqliteException fault) when (IsDamage(fault) || IsDamagedHeader(fault))
        {
            Repair();
        }
    }

    private void Repair()
    {
        lock (_checkpoint)
        {
            Close();
            // The new database is complete before the damaged one goes: should this process end first, the next one begins again.
            SaveRows();
            Replace(_path + ".damaged", by: _path);
            Replace(_path, by: SavedPath);
            Open();
        }
        _fault?.Invoke(new InvalidDataException($"The players' database was damaged. What could be read was carried over; the old file is now {_path}.damaged."));
    }

    private void SaveRows()
    {
        // Left over from an attempt that failed.
        File.Delete(SavedPath);
        try
        {
            using var fresh = Connect(SavedPath);
            using (var schema = fresh.CreateCommand())
            {
                schema.CommandText = "PRAGMA journal_mode = MEMORY;" + _schema;
                schema.ExecuteNonQuery();
            }
            using var damaged = Connect(_path);
            new DatabaseRecovery(damaged, fresh).Run();
        }
        catch
        {
            // A full disk needs the room.
            File.Delete(SavedPath);
            throw;
        }
    }

    /// <summary>Puts one database in another's place, together with its write-ahead log.</summary>
    private static void Replace(string path, string by)
    {
        foreach (var part in new[] { "", "-wal", "-shm" })
        {
            File.Delete(path + part);
            if (File.Exists(by + part))
                File.Move(by + part, path + part);
        }
    }

    /// <summary>Repairs the database and runs all the jobs again, so that no player notices.</summary>
    private Exception? RepairAndRetry(List<Job> jobs)
    {
        try
        {
            // A closed connection means that an earlier attempt got stuck half-way, on a full disk perhaps.
            if (IsOpen)
                Repair();
            else
                OpenOrRepair();
            return Run(jobs);
        }
        catch (Exception fault) when (fault is SqliteException or IOException or UnauthorizedAccessException)
        {
            return fault;
        }
    }

    private Exception? Run(List<Job> jobs)
    {
        try
        {
            Execute("BEGIN IMMEDIATE");
            foreach (var job in jobs)
            {
                Execute("SAVEPOINT job");
                if (!job.Run())
                {
                    // All jobs will run again on the repaired database, so none of them may be stored now.
                    if (IsDamage(job.Fault))
                    {
                        Execute("ROLLBACK");
                        return job.Fault;
                    }
                    Execute("ROLLBACK TO job");
                }

                Execute("RELEASE job");
            }

            Execute("COMMIT");
            return null;
        }
        catch (Exception fault) when (fault is SqliteException or InvalidOperationException)
        {
            // A full disk, for one, may have ended the transaction already.
            if (IsOpen && sqlite3_get_autocommit(_connection.Handle) == 0)
                Execute("ROLLBACK");

            return fault;
        }
    }

    private SqliteCommand Prepare(string sql, object?[] arguments)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 0; i < arguments.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = "$" + i });

            _commands.Add(sql, command);
        }

        for (var i = 0; i < arguments.Length; i++)
            command.Parameters[i].Value = arguments[i] ?? DBNull.Value;

        return command;
    }

    private void Checkpoint()
    {
        lock (_checkpoint)
        {
            try
            {
                using var command = _checkpoints.CreateCommand();
                command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
                command.ExecuteNonQuery();
            }
            catch (Exception fault) when (fault is SqliteException or InvalidOperationException)
            {
                // The log only grows until the next turn succeeds.
            }
        }
    }

    private void Close()
    {
        foreach (var command in _commands.Values)
            command.Dispose();

        _commands.Clear();
        _checkpoints.Dispose();
        _connection.Dispose();
    }

    private static SqliteConnection Connect(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path,
            Pooling = false,
            DefaultTimeout = 5,
        }.ToString());
        connection.Open();
        return connection;
    }

    private abstract class Job
    {
        public Exception? Fault { get; protected set; }

        /// <returns>False when the work failed and must leave no trace.</returns>
        public abstract bool Run();

        /// <param name="fault">What kept the results of all jobs from being stored.</param>
        public abstract void Finish(Exception? fault);
    }

    private sealed class Job<T>(Func<T> work) : Job
    {
        private readonly TaskCompletionSource<T> _completion = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T _result = default!;

        public Task<T> Result => _completion.Task;

        public override bool Run()
        {
            Fault = null;
            try
            {
                _result = work();
            }
            catch (Exception fault)
            {
                Fault = fault;
            }

            return Fault == null;
        }

        public override void Finish(Exception? fault)
        {
            if ((Fault ?? fault) is { } reason)
                _completion.SetException(reason);
            else
                _completion.SetResult(_result);
        }
    }
}
