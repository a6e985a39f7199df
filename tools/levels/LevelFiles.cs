/*
 * Reads and writes the numbered text files of each pack; numbers start at 1 and must have no gaps,
 * as ReadAll counts the files and reads from 1 to that count.
 */
using Zephra.Engine;

namespace Zephra.Tools.Levels;

/// The levels as people edit them: a folder a pack, a numbered file a level.
static class LevelFiles
{
    public static readonly string[] Packs = [.. Resources.In("levels/drawings").Select(file => Path.GetFileNameWithoutExtension(file))];

    static string FileOf(string pack, int number) => $"levels/{pack}/{number}.txt";

    public static int Count(string pack) => Resources.In($"levels/{pack}").Length;

    public static LevelData Read(string pack, int number)
    {
        var level = LevelText.Read(Resources.Text(FileOf(pack, number))!);
        (level.index, level.key) = (number - 1, FileOf(pack, number));
        return level;
    }

    public static IEnumerable<LevelData> ReadAll(string pack) => Enumerable.Range(1, Count(pack)).Select(number => Read(pack, number));

    public static void Write(string pack, int number, LevelData level)
    {
        // Read makes the key anew from the path, so it is not written; the caller's level loses it
        // too.
        level.key = "";
        File.WriteAllText(Path.Join(Resources.Root, FileOf(pack, number)), LevelText.Write(level));
    }
}
