namespace Zephra;

/// <summary>
/// Levels as people make them: a folder a pack, a numbered text file a level, from 1. Where a file can't be read or written, the
/// IOException says all in one line. Another data set has a folder of its own for the levels that differ, such as "main.B"; all others are
/// the usual ones.
/// </summary>
public sealed class LevelFolder(string name)
{
    public static string[] Names => [.. Resources.In("levels")
        .Where(static file => int.TryParse(Path.GetFileNameWithoutExtension(file), out _))
        .Select(static file => Path.GetFileName(Path.GetDirectoryName(file)!)).Distinct()];

    public static LevelFolder Of(string pack, string dataSet) => new(dataSet == DataSetHandler.MasterName ? pack : $"{pack}.{dataSet}");

    public string Name => name;

    /// <summary>It has only those levels that differ from another folder's.</summary>
    bool IsVariant => name.Contains('.');

    /// <summary>Up to the first number that's missing.</summary>
    public int Count
    {
        get
        {
            int count = 0;
            while (Has(count + 1)) count++;
            return count;
        }
    }

    string Place => Path.Join(BinaryHelper.GetRoot(), name);

    /// <summary>Without those that another folder lends.</summary>
    public string[] OwnFiles => Directory.Exists(Place) ? Directory.GetFiles(Place, "*.txt") : [];

    public int[] OwnNumbers =>
        [.. OwnFiles.Select(static file => int.TryParse(Path.GetFileNameWithoutExtension(file), out int number) ? number : 0)
        .Where(static number => number > 0).Order()];

    string OwnFileOf(int number) => Path.Join(Place, $"{number}.txt");

    /// <summary>From where a level is read.</summary>
    public string FileOf(int number) =>
        File.Exists(OwnFileOf(number)) ? OwnFileOf(number) : Path.Join(BinaryHelper.GetRoot(), name.Split('.')[0], $"{number}.txt");

    public bool Has(int number) => File.Exists(FileOf(number));

    // ---- Whole files. An IOException or UnauthorizedAccessException says what is in the way ----

    /// <summary>Those behind it move up, as no number may be missing; a variant has the usual level again.</summary>
    public void Delete(int number)
    {
        if (!IsVariant) Move(number, Count);
        File.Delete(OwnFileOf(IsVariant ? number : Count));
    }

    /// <summary>
    /// Takes a level out and puts it in at another number. Those between make room; in a variant that number must be free.
    /// </summary>
    public void Move(int number, int to)
    {
        if (number == to) return;
        string aside = $"{OwnFileOf(number)}.moved";
        if (IsVariant) File.Move(OwnFileOf(number), OwnFileOf(to));
        else if (!Has(to)) throw new IOException($"There is no {name}/{to}.txt whose place it could take.");
        else
        {
            int step = Math.Sign(to - number);
            File.Move(OwnFileOf(number), aside);
            for (int free = number; free != to; free += step) File.Move(OwnFileOf(free + step), OwnFileOf(free));
            File.Move(aside, OwnFileOf(to));
        }
    }

    /// <summary>To the end of another folder.</summary>
    public void Move(int number, LevelFolder other)
    {
        File.Copy(FileOf(number), other.OwnFileOf(other.Count + 1));
        Delete(number);
    }

    /// <summary>All its own levels, as a new folder.</summary>
    public void Copy(string newName)
    {
        var copy = new LevelFolder(newName);
        if (newName == "" || Path.GetFileName(newName) != newName) throw new IOException($"\"{newName}\" is no name for a folder.");
        if (copy.OwnFiles.Length > 0) throw new IOException($"There is a folder {newName} already.");
        MobileStorage.CopyFolder(Place, copy.Place, ".txt");
    }

    // ---- What they hold ----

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

    /// <summary>Only the file's name says which level it is.</summary>
    public void Write(int number, LevelData level)
    {
        (level.key, level.index) = ("", 0);
        try
        {
            MobileStorage.WriteTextToAbsPath(Path.Join(Place, $"{number}"), LevelText.Write(level));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"{name}/{number}.txt can't be written: {e.Message}", e);
        }
    }
}
