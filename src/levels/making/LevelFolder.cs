namespace Zephra;

/// <summary>
/// The level files that people edit: a folder for each pack, a numbered text file for each level, from 1. If a file can't be read or
/// written, an IOException says why in one line. Another data set has a variant of the folder, such as "main.B" for "main". It contains
/// only the levels that differ; all others are read from the pack's usual folder.
/// </summary>
public sealed class LevelFolder(string name)
{
    public static string[] Names => [.. Resources.In("levels")
        .Where(static file => int.TryParse(Path.GetFileNameWithoutExtension(file), out _))
        .Select(static file => Path.GetFileName(Path.GetDirectoryName(file)!)).Distinct()];

    public static LevelFolder Of(string pack, string dataSet) => new(dataSet == DataSetHandler.MasterName ? pack : $"{pack}.{dataSet}");

    public string Name => name;

    /// <summary>Whether the folder has only the levels that differ from those of another one.</summary>
    bool IsVariant => name.Contains('.');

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
        [.. OwnFiles.Select(static file => int.TryParse(Path.GetFileNameWithoutExtension(file), out int number) ? number : 0)
        .Where(static number => number > 0).Order()];

    string OwnFileOf(int number) => Path.Join(FullPath, $"{number}.txt");

    /// <summary>Returns the file from which a level is read.</summary>
    public string FileOf(int number) =>
        File.Exists(OwnFileOf(number)) ? OwnFileOf(number) : Path.Join(BinaryHelper.GetRoot(), name.Split('.')[0], $"{number}.txt");

    public bool Has(int number) => File.Exists(FileOf(number));

    // ---- Whole files. An IOException or UnauthorizedAccessException says what is in the way ----

    /// <summary>
    /// Deletes a level. The numbers of all later levels decrease by one, so that none is missing. In a variant, the level from the pack's
    /// usual folder takes the place of the deleted one.
    /// </summary>
    public void Delete(int number)
    {
        if (!IsVariant) Move(number, Count);
        File.Delete(OwnFileOf(IsVariant ? number : Count));
    }

    /// <summary>
    /// Moves a level to another number. The levels in between move by one number to make room. In a variant, the new number must be free.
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

    /// <summary>Moves a level to the end of another folder.</summary>
    public void Move(int number, LevelFolder other)
    {
        File.Copy(FileOf(number), other.OwnFileOf(other.Count + 1));
        Delete(number);
    }

    /// <summary>Copies the folder's own levels to a new folder.</summary>
    public void Copy(string newName)
    {
        var copy = new LevelFolder(newName);
        if (newName == "" || Path.GetFileName(newName) != newName) throw new IOException($"\"{newName}\" is no name for a folder.");
        if (copy.OwnFiles.Length > 0) throw new IOException($"There is a folder {newName} already.");
        MobileStorage.CopyFolder(FullPath, copy.FullPath, ".txt");
    }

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
        (level.key, level.index) = ("", 0);
        try
        {
            MobileStorage.WriteTextToAbsPath(Path.Join(FullPath, $"{number}"), LevelText.Write(level));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"{name}/{number}.txt can't be written: {e.Message}", e);
        }
    }
}
