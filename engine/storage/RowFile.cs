using Microsoft.Data.Sqlite;

namespace Zephra.Engine;

/// <summary>Opens SQLite databases, and detects damaged ones.</summary>
public static class RowFile
{
    const int Corrupt = 11, NoDatabase = 26;

    /// <summary>The ending of SQLite's write-ahead log. Changes are written there first.</summary>
    public const string LogEnding = "-wal";

    /// <summary>The endings of a database file and of the two that SQLite keeps beside it.</summary>
    public static IReadOnlyList<string> Endings { get; } = ["", LogEnding, "-shm"];

    /// <summary>Opens a database and checks it. Returns null if the file is damaged.</summary>
    public static SqliteConnection? Open(string file)
    {
        // With pooling, an old connection could be used again after its file was replaced.
        var disk = new SqliteConnection($"Data Source={file};Pooling=False");
        try
        {
            disk.Open();
            using var check = new SqliteCommand("PRAGMA quick_check(1)", disk);
            if (check.ExecuteScalar() is "ok") return disk;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase)
        {
            // The file is too damaged to be opened.
        }
        disk.Dispose();
        return null;
    }

    /// <summary>Renames a damaged database, so that a new one can take its place.</summary>
    public static void PutAside(string file)
    {
        foreach (string end in Endings)
            if (File.Exists(file + end)) File.Move(file + end, $"{file}.damaged{end}", overwrite: true);
    }
}
