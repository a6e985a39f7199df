namespace Zephra;

/// Levels as people make them: a folder a pack, a numbered text file a level, from 1. Where a file can't be read or written, the IOException
/// says all in one line. Another data set has a folder of its own for the levels that differ, such as "main.B"; all others are the usual ones.
public sealed class LevelFolder(string name)
{
    public static string Root => Path.Join(Resources.Root, "levels");

    public static string[] Names { get; } = [.. Resources.In("levels")
        .Where(static file => int.TryParse(Path.GetFileNameWithoutExtension(file), out _))
        .Select(static file => Path.GetFileName(Path.GetDirectoryName(file)!)).Distinct()];

    public static LevelFolder Of(string pack, string dataSet) => new(dataSet == DataSetHandler.MasterName ? pack : $"{pack}.{dataSet}");

    public string Name => name;

    /// Up to the first number that's missing.
    public int Count
    {
        get
        {
            int count = 0;
            while (Has(count + 1)) count++;
            return count;
        }
    }

    string Place => Path.Join(Root, name);

    /// Without those that another folder lends.
    public string[] OwnFiles => Directory.Exists(Place) ? Directory.GetFiles(Place, "*.txt") : [];

    string OwnFileOf(int number) => Path.Join(Place, $"{number}.txt");

    /// From where a level is read.
    public string FileOf(int number) =>
        File.Exists(OwnFileOf(number)) ? OwnFileOf(number) : Path.Join(Root, name.Split('.')[0], $"{number}.txt");

    public bool Has(int number) => File.Exists(FileOf(number));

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

    /// The old file stays whole until the new one is. Only its name says which level it is.
    public void Write(int number, LevelData level)
    {
        (level.key, level.index) = ("", 0);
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
