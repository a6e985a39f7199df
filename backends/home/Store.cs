using Microsoft.Data.Sqlite;

namespace Zephra.Backends;

/// What the services keep, in one file. Killed at any moment, it holds every write whole or not at all.
public sealed class Store : IDisposable
{
    readonly SqliteConnection disk;
    readonly Dictionary<string, SqliteCommand> commands = [];
    SqliteTransaction? together;

    public Store(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Hide(file);
        disk = new($"Data Source={file}");
        disk.Open();
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS record (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
    }

    /// Only their owner reads what players say to each other. SQLite gives the files beside it the same rights.
    static void Hide(string file)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode own = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, UnixCreateMode = own }).Dispose();
        foreach (string known in (string[])[file, $"{file}-wal", $"{file}-shm"])
            if (File.Exists(known)) File.SetUnixFileMode(known, own);
    }

    /// Values stand as $1, $2 and so on.
    public void Run(string sql, params object?[] values)
    {
        Command(sql, values).ExecuteNonQuery();
    }

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        List<T> rows = [];
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// There are few, and SQLite reads each of them only once.
    SqliteCommand Command(string sql, object?[] values)
    {
        if (!commands.TryGetValue(sql, out var command)) commands[sql] = command = new(sql, disk);
        command.Transaction = together;
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    /// All that is written meanwhile, or nothing of it.
    public void Together(Action write)
    {
        if (together != null)
        {
            write();
            return;
        }
        using var transaction = together = disk.BeginTransaction();
        try
        {
            write();
            transaction.Commit();
        }
        finally
        {
            together = null;
        }
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        disk.Dispose();
    }
}
