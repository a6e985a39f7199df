using Microsoft.Data.Sqlite;

namespace Zephra.Engine;

/// <summary>A file of SQLite's, which a bad disk may have damaged.</summary>
public static class RowFile
{
    const int Corrupt = 11, NoDatabase = 26;

    /// <summary>What is written stands here first.</summary>
    public const string LogEnding = "-wal";

    /// <summary>SQLite keeps two more beside its own.</summary>
    public static IReadOnlyList<string> Endings { get; } = ["", LogEnding, "-shm"];

    /// <summary>Null where it's damaged.</summary>
    public static SqliteConnection? Open(string file)
    {
        // A pool would go on with a file that has been replaced.
        var disk = new SqliteConnection($"Data Source={file};Pooling=False");
        try
        {
            disk.Open();
            using var check = new SqliteCommand("PRAGMA quick_check(1)", disk);
            if (check.ExecuteScalar() is "ok") return disk;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase)
        {
            // The file is too damaged even to be opened.
        }
        disk.Dispose();
        return null;
    }

    /// <summary>Makes room for another file. The damaged one is kept beside it.</summary>
    public static void PutAside(string file)
    {
        foreach (string end in Endings)
            if (File.Exists(file + end)) File.Move(file + end, $"{file}.damaged{end}", overwrite: true);
    }
}
