using ProtoBuf;

namespace Zephra;

/// Makes what the game reads, the data tree and the levels in it, from the files that people edit.
public sealed class LevelPacker(string target)
{
    const string DataSet = "MASTER";

    readonly List<(string File, string Fault)> faults = [];

    /// Returns what is wrong with which file. Then the game keeps the tree that it had.
    public IReadOnlyList<(string File, string Fault)> Pack()
    {
        faults.Clear();
        var root = new Data.Root
        {
            gameData = { key = "gameData" },
            starQuest = { quests = Table<StarQuestInfo>("balls") },
            mission = { missions = Table<MissionInfo>("missions") },
            pack = Pack("main", "000_NORMAL/000_NORMAL"),
            valentine = Pack("valentine", "005_SEASON/000_VALENTINE"),
            easter = Pack("easter", "005_SEASON/001_EASTER"),
            mothersday = Pack("mothersday", "005_SEASON/002_MOTHERSDAY"),
            fireworks = Pack("fireworks", "005_SEASON/003_FIREWORKS"),
            summer = Pack("summer", "005_SEASON/004_SUMMER"),
            halloween = Pack("halloween", "005_SEASON/005_HALLOWEEN"),
            thanksgivingday = Pack("thanksgivingday", "005_SEASON/006_THANKSGIVINGDAY"),
            christmas = Pack("christmas", "005_SEASON/007_CHRISTMAS"),
            extreme = Pack("extreme", "999_CUSTOM/000_EXTREMELEVEL"),
        };
        foreach (var ball in root.starQuest.quests) ball.key = $"ball/{ball.spriteName}";
        // The build looks at this file to see whether all is done, so it comes last.
        if (faults.Count == 0) Write($"{typeof(Data.Root)}.{DataSet}.bin", root);
        return faults;
    }

    PackData Pack(string name, string path)
    {
        var folder = new LevelFolder(name);
        var pack = new PackData { path = path };
        int count = folder.Count;
        for (int number = 1; number <= count; number++)
        {
            if (Read(folder, number) is not { } level) continue;
            level.index = number - 1;
            // A level is remembered by its number. What was played and what the map shows are two records.
            level.key = $"{path}/{number}/played";
            pack.levelRecords.Add(new()
            {
                key = $"{path}/{number}", index = level.index, author = level.author, type = level.type, reward = level.reward,
            });
            Write($"{DataSet}/{path}/{level.index}.bin", level);
        }
        if (count != Directory.GetFiles(Path.Join(LevelFolder.Root, name), "*.txt").Length)
            faults.Add((Path.Join(LevelFolder.Root, name), $"{count + 1}.txt is missing among the levels"));
        return pack;
    }

    LevelData? Read(LevelFolder folder, int number)
    {
        try
        {
            var level = folder.Read(number);
            foreach (var fault in LevelRules.Faults(level)) faults.Add((folder.FileOf(number), fault.Text));
            return level;
        }
        catch (IOException e)
        {
            faults.Add((folder.FileOf(number), e.Message));
            return null;
        }
    }

    static List<T> Table<T>(string name) => Json.Compact.Read<List<T>>(Resources.Text($"tables/{name}.json") ?? "") ?? [];

    void Write<T>(string name, T data)
    {
        string path = Path.Join(target, name);
        using var packed = new MemoryStream();
        Serializer.Serialize(packed, data);
        var bytes = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        if (!File.Exists(path) || !bytes.SequenceEqual(File.ReadAllBytes(path))) SafeFile.Write(path, bytes);
    }
}
