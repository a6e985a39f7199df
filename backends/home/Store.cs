using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// What the services keep, in one file. Killed at any moment, it holds every write whole or not at all; after a power cut it holds those
/// for which somebody has awaited <see cref="Saved"/>. Where the disk has damaged it, the last copy takes its place.
/// </summary>
public sealed class Store : IDisposable
{
    readonly string file;
    readonly SqliteConnection disk;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly SafeFileHandle log;
    readonly Lock saving = new();
    SqliteTransaction? together;

    /// <summary>What follows from what is written together.</summary>
    readonly List<Action> whenSaved = [], whenRefused = [];

    /// <summary>Something is written that the last copy hasn't got, or the disk.</summary>
    volatile bool hasChanged, isUnsaved;

    /// <summary>The way to the disk that was begun last, and the one after it.</summary>
    Task save = Task.CompletedTask;
    Task? nextSave;

    public Store(string file)
    {
        this.file = file;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        disk = Open(file) ?? Replace(file);
        Run("PRAGMA journal_mode = WAL");
        // SQLite itself would have every write wait for the disk, and all others behind it.
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS record (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
        log = File.OpenHandle(file + RowFile.LogEnding, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        hasChanged = false;
    }

    /// <summary>Null where it's damaged.</summary>
    static SqliteConnection? Open(string file)
    {
        Hide(file);
        return RowFile.Open(file);
    }

    /// <summary>Replaces a damaged file by its last copy, or else by a new one. The damaged one is kept beside it.</summary>
    static SqliteConnection Replace(string file)
    {
        Log.Error($"{file} is damaged");
        RowFile.PutAside(file);
        if (File.Exists(CopyOf(file))) File.Copy(CopyOf(file), file);
        if (Open(file) is { } copy) return copy;
        foreach (string end in RowFile.Endings) File.Delete(file + end);
        return Open(file) ?? throw new IOException($"{file} is damaged again and again");
    }

    static string CopyOf(string file) => $"{file}.copy";

    /// <summary>From any thread, beside whatever is written meanwhile.</summary>
    public void KeepCopy()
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
            File.Move(fresh, CopyOf(file), overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There's no new copy of {file}: {e.Message}");
        }
    }

    /// <summary>Only their owner reads what players say to each other. SQLite gives the files beside it the same rights.</summary>
    static void Hide(string file)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode own = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, UnixCreateMode = own })
            .Dispose();
        foreach (string end in RowFile.Endings)
            if (File.Exists(file + end)) File.SetUnixFileMode(file + end, own);
    }

    /// <summary>Values stand as $1, $2 and so on.</summary>
    public void Run(string sql, params object?[] values)
    {
        Command(sql, values).ExecuteNonQuery();
        if (together == null) hasChanged = isUnsaved = true;
    }

    /// <summary>Deletes the rows of a table that came before so many others.</summary>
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
        command.Transaction = together;
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    /// <summary>Saves all that is written meanwhile, or nothing of it.</summary>
    public void Together(Action write)
    {
        if (together != null)
        {
            write();
            return;
        }
        bool isSaved = false;
        try
        {
            using (together = disk.BeginTransaction())
            {
                write();
                together.Commit();
            }
            isSaved = hasChanged = isUnsaved = true;
        }
        finally
        {
            together = null;
            Action[] next = [.. isSaved ? whenSaved : whenRefused];
            whenSaved.Clear();
            whenRefused.Clear();
            Array.ForEach(next, static act => act());
        }
    }

    /// <summary>Nobody hears of what is written together before all of it is saved, or at all where it's refused.</summary>
    public void WhenSaved(Action act)
    {
        if (together == null) act();
        else whenSaved.Add(act);
    }

    /// <summary>Called while something is written together.</summary>
    public void WhenRefused(Action act) => whenRefused.Add(act);

    /// <summary>
    /// From any thread: ends when a power cut would take nothing away that has been written by now. What comes while the disk is busy goes
    /// there together, so that a thousand players wait hardly longer than one.
    /// </summary>
    public Task Saved()
    {
        lock (saving) return nextSave ?? (isUnsaved ? nextSave = SaveAfter(save) : save);
    }

    async Task SaveAfter(Task last)
    {
        await last.ConfigureAwait(ConfigureAwaitOptions.ForceYielding | ConfigureAwaitOptions.SuppressThrowing);
        lock (saving) (save, nextSave, isUnsaved) = (nextSave!, null, false);
        try
        {
            RandomAccess.FlushToDisk(log);
        }
        catch
        {
            isUnsaved = true;
            throw;
        }
    }

    public void Dispose()
    {
        log.Dispose();
        foreach (var command in commands.Values) command.Dispose();
        disk.Dispose();
    }
}
