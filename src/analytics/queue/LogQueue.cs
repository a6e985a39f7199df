using System.Threading.Channels;
using Microsoft.Data.Sqlite;

namespace Zephra;

/// <summary>
/// The queue of events that wait to be sent. It's stored on the disk, so that no event is lost without a network or when the program ends.
/// It has a thread of its own, so that no frame waits for the disk.
/// </summary>
sealed class LogQueue : IDisposable
{
    const string Ending = ".db";

    readonly string file;
    readonly Channel<Action<SqliteConnection>> work = Channel.CreateUnbounded<Action<SqliteConnection>>(new() { SingleReader = true });
    readonly Thread thread;

    public LogQueue(string name)
    {
        file = Path.Combine(Folders.Data, name + Ending);
        thread = new(Work) { IsBackground = true, Name = "log queue" };
        thread.Start();
    }

    /// <summary>Deletes all queues' files. No queue may be open.</summary>
    public static void DeleteAll()
    {
        foreach (string file in Directory.GetFiles(Folders.Data, $"*{Ending}*")) File.Delete(file);
    }

    public void Add(LogSchema row) => work.Writer.TryWrite(disk => Run(disk, "INSERT OR IGNORE INTO tellic VALUES ($1, $2, $3, $4)",
        row.LogSchemaId.ToString(), row.TimeStamp.Ticks, row.EventName, row.Log));

    /// <summary>Returns the oldest events, except for events that are being sent already.</summary>
    public Task<List<LogSchema>> Take(int most, IReadOnlyCollection<Guid> except)
    {
        string[] known = [.. except.Select(id => id.ToString())];
        return Ask(disk =>
        {
            using var command = disk.CreateCommand();
            command.CommandText = "SELECT id, time, event, fields FROM tellic ORDER BY time LIMIT $1";
            command.Parameters.AddWithValue("$1", most + known.Length);
            using var reader = command.ExecuteReader();
            List<LogSchema> rows = [];
            while (reader.Read() && rows.Count < most)
                if (!known.Contains(reader.GetString(0)))
                    rows.Add(new(Guid.Parse(reader.GetString(0)), new(reader.GetInt64(1), DateTimeKind.Utc), reader.GetString(2),
                        reader.GetString(3)));
            return rows;
        });
    }

    /// <summary>Deletes an event. Completes when it's deleted from the disk.</summary>
    public Task<bool> Remove(Guid id) => Ask(disk =>
    {
        Run(disk, "DELETE FROM tellic WHERE id = $1", id.ToString());
        return true;
    });

    public void RemoveOlderThan(DateTime time) => work.Writer.TryWrite(disk => Run(disk, "DELETE FROM tellic WHERE time < $1", time.Ticks));

    Task<T> Ask<T>(Func<SqliteConnection, T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!work.Writer.TryWrite(Answer)) answer.SetCanceled();
        return answer.Task;

        void Answer(SqliteConnection disk)
        {
            try
            {
                answer.SetResult(question(disk));
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        }
    }

    void Work()
    {
        try
        {
            using var disk = OpenOrReplace();
            Prepare(disk);
            while (work.Reader.WaitToReadAsync().AsTask().Result)
                while (work.Reader.TryRead(out var job)) Do(job, disk);
        }
        catch (Exception e)
        {
            Debugger.Warning($"Nothing can be logged: {e.Message}");
            work.Writer.TryComplete();
        }
    }

    static void Do(Action<SqliteConnection> job, SqliteConnection disk)
    {
        try
        {
            job(disk);
        }
        catch (SqliteException e)
        {
            Debugger.Warning($"A log is lost: {e.Message}"); // happens when the disk is full
        }
    }

    /// <summary>Replaces a damaged queue by a new one: lost events are better than a game that can't start.</summary>
    SqliteConnection OpenOrReplace()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (RowFile.Open(file) is { } disk) return disk;
        Debugger.Warning("The waiting logs are damaged");
        RowFile.PutAside(file);
        return RowFile.Open(file)!;
    }

    static void Prepare(SqliteConnection disk)
    {
        Run(disk, "PRAGMA journal_mode = WAL");
        Run(disk, "PRAGMA synchronous = NORMAL");
        Run(disk, "CREATE TABLE IF NOT EXISTS tellic (id TEXT PRIMARY KEY, time INTEGER, event TEXT, fields TEXT)");
        Run(disk, "CREATE INDEX IF NOT EXISTS tellic_time ON tellic (time)");
    }

    static void Run(SqliteConnection disk, string sql, params object[] values)
    {
        using var command = disk.CreateCommand();
        command.CommandText = sql;
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i]);
        command.ExecuteNonQuery();
    }

    /// <summary>Closes the queue, and waits until all its events are on the disk.</summary>
    public void Dispose()
    {
        work.Writer.TryComplete();
        thread.Join();
    }
}
