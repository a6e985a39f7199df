using Microsoft.Data.Sqlite;

namespace Zephra.Backends;

/// What the services keep, in one file. Killed at any moment, it holds every write whole or not at all.
public sealed class Store : IDisposable
{
    readonly SqliteConnection disk;
    SqliteTransaction? together;

    public Store(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        disk = new($"Data Source={file}");
        disk.Open();
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS record (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
    }

    /// Values stand as $1, $2 and so on.
    public void Run(string sql, params object?[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var command = Command(sql, values);
        using var reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    SqliteCommand Command(string sql, object?[] values)
    {
        var command = disk.CreateCommand();
        command.CommandText = sql;
        command.Transaction = together;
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

    public void Dispose() => disk.Dispose();
}
