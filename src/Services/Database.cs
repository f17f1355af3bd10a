using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services;

/// <summary>
/// One SQLite file behind one connection and one thread: a piece of work runs alone and is stored whole or
/// not at all. Whatever arrives meanwhile is stored together, so that a crowd waits for few writes.
/// </summary>
internal sealed class Database : IDisposable
{
    private const int NotADatabase = 26;
    private const int Corrupt = 11;

    private const int MostJobsTogether = 64;

    private static readonly TimeSpan CheckpointEvery = TimeSpan.FromSeconds(5);

    private readonly BlockingCollection<Job> _jobs = [];
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly SqliteConnection _connection;
    private readonly SqliteConnection _checkpoints;
    private readonly Timer _timer;
    private readonly Thread _thread;

    private Database(string path, string schema)
    {
        _connection = Connect(path);
        _checkpoints = Connect(path);
        try
        {
            // Moving the log into the file waits for the disk, so it happens on the second connection,
            // where no player waits for it.
            Execute("PRAGMA journal_mode = WAL");
            Execute("PRAGMA synchronous = NORMAL");
            Execute("PRAGMA wal_autocheckpoint = 0");
            Execute("PRAGMA foreign_keys = ON");
            Execute(schema);
        }
        catch
        {
            Close();
            throw;
        }

        _timer = new Timer(_ => Checkpoint(), null, CheckpointEvery, CheckpointEvery);
        _thread = new Thread(Work) { IsBackground = true, Name = "services database" };
        _thread.Start();
    }

    /// <summary>A file that is no longer readable is put aside: players upload their profiles again.</summary>
    public static Database Open(string path, string schema)
    {
        try
        {
            return new Database(path, schema);
        }
        catch (SqliteException damage) when (damage.SqliteErrorCode is NotADatabase or Corrupt)
        {
            foreach (var file in new[] { path, path + "-wal", path + "-shm" }.Where(File.Exists))
                File.Move(file, file + ".damaged", overwrite: true);

            return new Database(path, schema);
        }
    }

    /// <summary>The result arrives once the work's changes are stored.</summary>
    public Task<T> Transact<T>(Func<T> work)
    {
        var job = new Job<T>(work);
        _jobs.Add(job);
        return job.Result;
    }

    /// <summary>Arguments stand in the text as $0, $1 and so on.</summary>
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
            while (together.Count < MostJobsTogether && _jobs.TryTake(out var next))
                together.Add(next);

            var fault = Run(together);
            foreach (var job in together)
                job.Finish(fault);

            together.Clear();
        }
    }

    private SqliteException? Run(List<Job> jobs)
    {
        try
        {
            Execute("BEGIN IMMEDIATE");
            foreach (var job in jobs)
            {
                Execute("SAVEPOINT job");
                if (!job.Run())
                    Execute("ROLLBACK TO job");

                Execute("RELEASE job");
            }

            Execute("COMMIT");
            return null;
        }
        catch (SqliteException fault)
        {
            // A full disk, for one, may have ended the transaction already.
            if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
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
        try
        {
            using var command = _checkpoints.CreateCommand();
            command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
            command.ExecuteNonQuery();
        }
        catch (SqliteException)
        {
            // The log only grows until the next turn succeeds.
        }
    }

    private void Close()
    {
        foreach (var command in _commands.Values)
            command.Dispose();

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
        /// <returns>False when the work failed and must leave no trace.</returns>
        public abstract bool Run();

        /// <param name="fault">What kept the results of all jobs from being stored.</param>
        public abstract void Finish(Exception? fault);
    }

    private sealed class Job<T>(Func<T> work) : Job
    {
        private readonly TaskCompletionSource<T> _completion = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T _result = default!;
        private Exception? _fault;

        public Task<T> Result => _completion.Task;

        public override bool Run()
        {
            try
            {
                _result = work();
            }
            catch (Exception fault)
            {
                _fault = fault;
            }

            return _fault == null;
        }

        public override void Finish(Exception? fault)
        {
            if ((_fault ?? fault) is { } reason)
                _completion.SetException(reason);
            else
                _completion.SetResult(_result);
        }
    }
}
