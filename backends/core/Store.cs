using System.Data;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// The services' database, in one SQLite file. If the program is killed, each write is there as a whole or not at all. A power cut can undo
/// writes until <see cref="Saved"/> has been awaited. A damaged file is replaced by its last backup. Only one program at a time can use the
/// file.
/// </summary>
public sealed class Store : IDisposable
{
    /// <summary>The offset in an SQLite file, in bytes, of the number that tells whether the database uses a write-ahead log.</summary>
    const int WriteVersionAt = 18;

    const byte HasLog = 2;

    readonly string file;
    readonly Stream held;
    readonly SqliteConnection disk;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly SafeFileHandle wal;
    readonly Lock saving = new(), copying = new();
    SqliteTransaction? transaction;

    /// <summary>The actions that run once the open transaction is committed.</summary>
    readonly List<Action> whenCommitted = [];

    /// <summary>The actions that run if the open transaction is rolled back.</summary>
    readonly List<Action> whenRolledBack = [];

    /// <summary>Whether anything has changed since the last backup, or since the start if there was none yet.</summary>
    volatile bool hasChanged;

    /// <summary>Whether anything was written since the last flush began.</summary>
    volatile bool isUnflushed;

    /// <summary>The last flush to disk that has begun.</summary>
    Task flush = Task.CompletedTask;

    /// <summary>The flush that begins when <see cref="flush"/> has ended. It covers everything that is written until then.</summary>
    Task? nextFlush;

    public Store(string file)
    {
        this.file = file;
        string folder = Path.GetDirectoryName(file)!;
        Directory.CreateDirectory(folder);
        held = FileLock.Take(LockIn(folder)) ?? throw new IOException($"other services are using {folder}");
        DropForeignLog(file);
        disk = Open(file) ?? Replace(file);
        SetJournal("WAL");
        // By default, SQLite flushes at every commit, which holds up all other requests. Instead, the method Saved flushes once for many
        // commits.
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS record (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
        wal = File.OpenHandle(file + RowFile.LogEnding, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        hasChanged = false;
    }

    /// <summary>Returns the lock file of a folder that services use. It stays there when they end.</summary>
    internal static string LockIn(string folder) => Path.Combine(folder, "running");

    /// <summary>
    /// Deletes a write-ahead log that belongs to another database: after a kill, the old log stays, and somebody may put a backup beside
    /// it. SQLite would apply the log, and damage the backup. A backup says that it has no log. Can only be called before SQLite has opened
    /// the file: on Linux, closing a file releases all locks that this process has on it, and other programs would then delete the log.
    /// </summary>
    static void DropForeignLog(string file)
    {
        if (!File.Exists(file) || !File.Exists(file + RowFile.LogEnding)) return;
        using (var database = File.OpenRead(file))
        {
            database.Position = WriteVersionAt;
            if (database.ReadByte() == HasLog) return;
        }
        Log.Warning($"{file} was put back: what was written after it is gone");
        foreach (string end in RowFile.Endings.Except([""])) File.Delete(file + end);
    }

    /// <summary>Changes the journal mode. This fails if another program has the database open, and doesn't wait long for it.</summary>
    void SetJournal(string mode)
    {
        using var command = new SqliteCommand($"PRAGMA journal_mode = {mode}", disk) { CommandTimeout = 3 };
        command.ExecuteNonQuery();
    }

    /// <summary>Opens the database. Returns null if it's damaged.</summary>
    static SqliteConnection? Open(string file)
    {
        KeepPrivate(file);
        return RowFile.Open(file);
    }

    /// <summary>Replaces a damaged database by its last backup, or else by an empty one. The damaged file is kept beside it.</summary>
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

    /// <summary>
    /// Makes a backup if anything has changed since the last one. Can be called from any thread, also while others write.
    /// </summary>
    public void Backup()
    {
        try
        {
            lock (copying)
            {
                if (!hasChanged) return;
                hasChanged = false;
                // A kill during a backup leaves an unfinished copy.
                string folder = Path.GetDirectoryName(file)!, backup = BackupOf(file);
                foreach (string rest in Directory.GetFiles(folder, $"{Path.GetFileName(backup)}.*.new*")) File.Delete(rest);
                Copy(file, backup);
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There's no new copy of {file}: {e.Message}");
        }
    }

    /// <summary>Copies a whole database into one file, also while services write to it.</summary>
    public static void Copy(string file, string target)
    {
        string fresh = $"{target}.{Guid.NewGuid():N}.new";
        try
        {
            using (var from = new SqliteConnection($"Data Source={file};Pooling=False;Mode=ReadWrite"))
            {
                from.Open();
                KeepPrivate(fresh);
                using var copy = new SqliteCommand("VACUUM INTO $1", from);
                copy.Parameters.AddWithValue("$1", fresh);
                copy.ExecuteNonQuery();
            }
            using (var copy = RowFile.Open(fresh))
                if (copy == null) throw new IOException("the copy is damaged");
            using (var copy = File.OpenHandle(fresh, FileMode.Open, FileAccess.ReadWrite)) RandomAccess.FlushToDisk(copy);
            File.Move(fresh, target, overwrite: true);
        }
        finally
        {
            File.Delete(fresh); // there's still one if the copy has failed
        }
    }

    /// <summary>
    /// Lets only its owner read a file, such as the database, which has players' chat messages. Creates the file if there's none. SQLite
    /// gives the files beside the database the same rights.
    /// </summary>
    public static void KeepPrivate(string file)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode own = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, UnixCreateMode = own })
            .Dispose();
        foreach (string end in RowFile.Endings)
            if (File.Exists(file + end)) File.SetUnixFileMode(file + end, own);
    }

    /// <summary>Runs an SQL command. It refers to the values as $1, $2 and so on.</summary>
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

    /// <summary>Reuses each command, so that SQLite parses its text only once. There are only a few different commands.</summary>
    SqliteCommand Command(string sql, object?[] values)
    {
        if (!commands.TryGetValue(sql, out var command)) commands[sql] = command = new(sql, disk);
        command.Transaction = transaction;
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    /// <summary>Runs the writes in one transaction, or in the one that is already open: either all of them are stored, or none.</summary>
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
            Array.ForEach(next, act => act());
        }
    }

    /// <summary>
    /// Within <see cref="Together"/>, runs the action after the commit, and never if the transaction fails: players are only told of what
    /// is stored. Elsewhere, runs it at once.
    /// </summary>
    public void WhenCommitted(Action act)
    {
        if (transaction == null) act();
        else whenCommitted.Add(act);
    }

    /// <summary>Can only be called within <see cref="Together"/>. Runs the action if the transaction fails.</summary>
    public void WhenRolledBack(Action act) => whenRolledBack.Add(act);

    /// <summary>
    /// Waits until all that has been written so far is flushed to disk, safe from a power cut. Can be called from any thread. Writes during
    /// a flush share the next one, so that a thousand players wait hardly longer than one.
    /// </summary>
    public Task Saved()
    {
        lock (saving)
        {
            if (isUnflushed) nextFlush ??= FlushAfter(flush);
            return nextFlush ?? flush;
        }
    }

    async Task FlushAfter(Task last)
    {
        // Yields even if the last flush is over: Saved must have set nextFlush before the code below runs.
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
        if (disk.State == ConnectionState.Closed) return;
        wal.Dispose();
        lock (copying)
        {
            try
            {
                SetJournal("DELETE"); // leaves a single file, so that a copy of it has everything
            }
            catch (SqliteException)
            {
                // Another program has the database open. The next start applies the log instead.
            }
            hasChanged = false;
        }
        foreach (var command in commands.Values) command.Dispose();
        disk.Dispose();
        held.Dispose();
    }
}
