namespace Zephra;

/// <summary>
/// The level files that people edit: a folder for each pack, a numbered text file for each level, from 1. If a file can't be read or
/// written, an IOException says why in one line. Another data set has a variant of the folder, such as "main.B" for "main". It contains
/// only the levels that differ; all others are read from the pack's usual folder.
/// </summary>
public sealed class LevelFolder(string name)
{
    public static string[] Names => [.. Resources.In("levels")
        .Where(file => int.TryParse(Path.GetFileNameWithoutExtension(file), out _))
        .Select(file => Path.GetFileName(Path.GetDirectoryName(file)!)).Distinct()];

    public static LevelFolder Of(string pack, string dataSet) => new(dataSet == DataSetHandler.MasterName ? pack : $"{pack}.{dataSet}");

    public string Name => name;

    /// <summary>The number of levels: up to the first number without a file.</summary>
    public int Count
    {
        get
        {
            int count = 0;
            while (Has(count + 1)) count++;
            return count;
        }
    }

    string FullPath => Path.Join(BinaryHelper.GetRoot(), name);

    /// <summary>The files in this folder, without the levels that it takes over from another one.</summary>
    public string[] OwnFiles => Directory.Exists(FullPath) ? Directory.GetFiles(FullPath, "*.txt") : [];

    public int[] OwnNumbers =>
        [.. OwnFiles.Select(file => int.TryParse(Path.GetFileNameWithoutExtension(file), out int number) ? number : 0)
            .Where(number => number > 0).Order()];

    string OwnFileOf(int number) => Path.Combine(FullPath, $"{number}.txt");

    /// <summary>Returns the file from which a level is read.</summary>
    public string FileOf(int number) =>
        File.Exists(OwnFileOf(number)) ? OwnFileOf(number) : Path.Combine(BinaryHelper.GetRoot(), name.Split('.')[0], $"{number}.txt");

    public bool Has(int number) => File.Exists(FileOf(number));

    // ---- Reading and writing ----

    public LevelData Read(int number)
    {
        if (!Has(number)) throw new IOException($"There is no {name}/{number}.txt.");
        try
        {
            var level = LevelText.Read(File.ReadAllText(FileOf(number)));
            level.index = number - 1;
            return level;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            throw new IOException($"{name}/{number}.txt can't be read: {e.Message}", e);
        }
    }

    /// <summary>Writes a level to its file. The level's number is only in the file's name, not in its text.</summary>
    public void Write(int number, LevelData level)
    {
        level.key = "";
        level.index = 0;
        try
        {
            SafeFile.Write(OwnFileOf(number), LevelText.Write(level));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"{name}/{number}.txt can't be written: {e.Message}", e);
        }
    }
}
