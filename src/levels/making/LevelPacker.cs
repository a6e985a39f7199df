using ProtoBuf;

namespace Zephra;

/// <summary>Makes what the game reads, the data tree and the levels in it, from the files that people edit.</summary>
public sealed class LevelPacker(string target)
{
    readonly List<(string File, string Fault)> faults = [];

    /// <summary>What the levels' files need, to be done once all levels are known to be right.</summary>
    readonly List<Action> changes = [];

    /// <summary>Returns what is wrong with which file. Then the game keeps what it had.</summary>
    public IReadOnlyList<(string File, string Fault)> Pack()
    {
        faults.Clear();
        changes.Clear();
        // The build looks at the master's tree to see whether all is done, so that one comes last.
        string[] dataSets = [.. DataSetManager.Sets.Select(set => set.postfix).OrderBy(static name => name == DataSetHandler.MasterName)];
        Data.Root[] trees = [.. dataSets.Select(Pack)];
        if (faults.Count > 0) return [.. faults.Distinct()];
        foreach (var change in changes) change();
        foreach (var (dataSet, tree) in dataSets.Zip(trees)) Write($"{typeof(Data.Root)}.{dataSet}.bin", tree);
        return [];
    }

    Data.Root Pack(string dataSet)
    {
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
        return root;

        PackData Pack(string name, string path) => this.Pack(LevelFolder.Of(name, dataSet), path, $"{dataSet}/{path}");
    }

    PackData Pack(LevelFolder folder, string path, string place)
    {
        var pack = new PackData { path = path };
        int[] numbers = [.. Enumerable.Range(1, folder.Count)];
        foreach (int number in numbers)
        {
            if (Read(folder, number) is not { } level) continue;
            // A level is remembered by its number. What was played and what the map shows are two records.
            level.key = $"{path}/{number}/played";
            pack.levelRecords.Add(new()
            {
                key = $"{path}/{number}", index = level.index, author = level.author, type = level.type, reward = level.reward,
            });
            changes.Add(() => Write($"{place}/{level.index}.bin", level));
        }
        changes.Add(() =>
        {
            for (int gone = numbers.Length; File.Exists(Target($"{place}/{gone}.bin")); gone++) File.Delete(Target($"{place}/{gone}.bin"));
        });
        foreach (string file in folder.OwnFiles.Except(numbers.Select(folder.FileOf)))
            faults.Add((file, $"{numbers.Length + 1}.txt is missing before it"));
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

    string Target(string name) => Path.Join(target, name);

    void Write<T>(string name, T data)
    {
        string path = Target(name);
        using var packed = new MemoryStream();
        Serializer.Serialize(packed, data);
        var bytes = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        if (!File.Exists(path) || !bytes.SequenceEqual(File.ReadAllBytes(path))) SafeFile.Write(path, bytes);
    }
}
