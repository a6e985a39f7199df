using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// The services' database, in one SQLite file. If the program is killed, each write is there as a whole or not at all. A power cut can undo
/// writes until <see cref="Saved"/> has been awaited. A damaged file is replaced by its last backup.
/// </summary>
public sealed class Store : IDisposable
{
    readonly string file;
    readonly SqliteConnection disk;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly SafeFileHandle wal;
    readonly Lock saving = new();
    SqliteTransaction? transaction;

    /// <summary>What to do after the open transaction.</summary>
    readonly List<Action> whenCommitted = [], whenRolledBack = [];

    /// <summary>Whether anything has changed since the last backup.</summary>
    volatile bool hasChanged;

    /// <summary>Whether anything has changed since the last flush began.</summary>
    volatile bool isUnflushed;

    /// <summary>The flush to disk that began last.</summary>
    Task flush = Task.CompletedTask;

    /// <summary>Waits for <see cref="flush"/>, and takes along all that is written until then.</summary>
    Task? nextFlush;

    public Store(string file)
    {
        this.file = file;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        disk = Open(file) ?? Replace(file);
        Run("PRAGMA journal_mode = WAL");
        // The default flushes at every commit, and holds up all other requests meanwhile. Saved flushes for many at once.
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS record (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
        wal = File.OpenHandle(file + RowFile.LogEnding, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        hasChanged = false;
    }

    /// <summary>Null where it's damaged.</summary>
    static SqliteConnection? Open(string file)
    {
        KeepPrivate(file);
        return RowFile.Open(file);
    }

    /// <summary>Replaces a damaged file by its last backup, or else by an empty one. The damaged one is kept beside it.</summary>
    static SqliteConnection Replace(string file)
    {
        Log.Error($"{file} is damaged");
        RowFile.PutAside(file);
        if (File.Exists(BackupOf(file))) File.Copy(BackupOf(file), file);
        if (Open(file) is { } copy) return copy;
        foreach (string end in RowFile.Endings) File.Delete(file + end);
        return Open(file) ?? throw new IOException($"{file} is damaged again and again");
    }

    static string BackupOf(string file) => $"{file}.copy";

    /// <summary>Makes a backup if anything has changed since the last one. From any thread, also while others write.</summary>
    public void Backup()
    {
        if (!hasChanged) return;
        hasChanged = false;
        string fresh = $"{file}.new";
        try
        {
            File.Delete(fresh);
            using (var from = new SqliteConnection($"Data Source={file};Pooling=False"))
            {
                from.Open();
                using var to = Open(fresh)!;
                from.BackupDatabase(to);
            }
            using (var copy = Open(fresh))
                if (copy == null) return;
            File.Move(fresh, BackupOf(file), overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There's no new copy of {file}: {e.Message}");
        }
    }

    /// <summary>Lets only the file's owner read what players say to each other. SQLite gives the files beside it the same rights.</summary>
    static void KeepPrivate(string file)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode own = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, UnixCreateMode = own })
            .Dispose();
        foreach (string end in RowFile.Endings)
            if (File.Exists(file + end)) File.SetUnixFileMode(file + end, own);
    }

    /// <summary>The SQL refers to the values as $1, $2 and so on.</summary>
    public void Run(string sql, params object?[] values)
    {
        Command(sql, values).ExecuteNonQuery();
        if (transaction == null) hasChanged = isUnflushed = true;
    }

    /// <summary>Deletes all but the newest rows of a table.</summary>
    public void KeepLast(string table, int count) =>
        Run($"DELETE FROM {table} WHERE rowid <= (SELECT MAX(rowid) FROM {table}) - $1", count);

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        List<T> rows = [];
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>Commands are kept: there are few, and so SQLite has to read each of them only once.</summary>
    SqliteCommand Command(string sql, object?[] values)
    {
        if (!commands.TryGetValue(sql, out var command)) commands[sql] = command = new(sql, disk);
        command.Transaction = transaction;
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    /// <summary>Runs the writes in one transaction, or in the one that is already open: all of them count, or none.</summary>
    public void Together(Action write)
    {
        if (transaction != null)
        {
            write();
            return;
        }
        bool isCommitted = false;
        try
        {
            using (transaction = disk.BeginTransaction())
            {
                write();
                transaction.Commit();
            }
            isCommitted = hasChanged = isUnflushed = true;
        }
        finally
        {
            transaction = null;
            Action[] next = [.. isCommitted ? whenCommitted : whenRolledBack];
            whenCommitted.Clear();
            whenRolledBack.Clear();
            Array.ForEach(next, static act => act());
        }
    }

    /// <summary>
    /// Tells others only what is committed: within <see cref="Together"/>, runs the action after the commit, or never if that fails.
    /// </summary>
    public void WhenCommitted(Action act)
    {
        if (transaction == null) act();
        else whenCommitted.Add(act);
    }

    /// <summary>Only within <see cref="Together"/>: runs the action if that fails.</summary>
    public void WhenRolledBack(Action act) => whenRolledBack.Add(act);

    /// <summary>
    /// Ends when all that has been written so far is flushed to disk, safe from a power cut. From any thread. What is written during a
    /// flush shares the next one, so that a thousand players wait hardly longer than one.
    /// </summary>
    public Task Saved()
    {
        lock (saving) return nextFlush ?? (isUnflushed ? nextFlush = FlushAfter(flush) : flush);
    }

    async Task FlushAfter(Task last)
    {
        // Yields even if the last flush is over: Saved must have set nextFlush before this goes on.
        await last.ConfigureAwait(ConfigureAwaitOptions.ForceYielding | ConfigureAwaitOptions.SuppressThrowing);
        lock (saving) (flush, nextFlush, isUnflushed) = (nextFlush!, null, false);
        try
        {
            RandomAccess.FlushToDisk(wal);
        }
        catch
        {
            isUnflushed = true;
            throw;
        }
    }

    public void Dispose()
    {
        wal.Dispose();
        foreach (var command in commands.Values) command.Dispose();
        disk.Dispose();
    }
}
