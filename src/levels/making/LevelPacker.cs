using ProtoBuf;

namespace Zephra;

/// <summary>Packs the levels and the data tree for the game, from the files that people edit.</summary>
public sealed class LevelPacker(string target)
{
    readonly List<(string File, string Fault)> faults = [];

    /// <summary>The changes to the packed level files. They're made when all levels have been checked.</summary>
    readonly List<Action> changes = [];

    /// <summary>
    /// Whether the levels were packed. They aren't if that would take levels away from the game: it then keeps all its old data.
    /// </summary>
    public bool HasPacked { get; private set; }

    /// <summary>
    /// Packs all levels. Returns the faults, each with its file. If a level has a fault, the game keeps the last good version of it. If
    /// there's no such version, the pack ends before that level.
    /// </summary>
    public IReadOnlyList<(string File, string Fault)> Pack()
    {
        faults.Clear();
        changes.Clear();
        HasPacked = true;
        // The build looks at the date of the master data set's file to see whether packing has finished, so that file is written last.
        string[] dataSets = [.. DataSetManager.Sets.Select(set => set.postfix).OrderBy(name => name == DataSetHandler.MasterName)];
        Data.Root[] trees = [.. dataSets.Select(Pack)];
        if (HasPacked) Write(dataSets, trees);
        return [.. faults.Distinct()];
    }

    void Write(string[] dataSets, Data.Root[] trees)
    {
        foreach (var change in changes) change();
        foreach (var (dataSet, tree) in dataSets.Zip(trees)) Write($"{typeof(Data.Root)}.{dataSet}.bin", tree);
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

    PackData Pack(LevelFolder folder, string path, string packedPath)
    {
        var pack = new PackData { path = path };
        int[] numbers = [.. Enumerable.Range(1, folder.Count)];
        foreach (int number in numbers)
        {
            string body = $"{packedPath}/{number - 1}.bin";
            if ((Read(folder, number) ?? Packed(body)) is not { } level) continue;
            if (level.index != pack.levelRecords.Count)
            {
                faults.Add((folder.FileOf(number), $"waits until {pack.levelRecords.Count + 1}.txt is finished"));
                // Before the first packing, nobody knows whether the unfinished level is a new one.
                HasPacked &= File.Exists(Target($"{packedPath}/0.bin"));
                break;
            }
            // The keys of the player's records contain the level's number. There are two records: one of the level, and one of its header
            // on the map.
            level.key = $"{path}/{number}/played";
            pack.levelRecords.Add(new()
            {
                key = $"{path}/{number}", index = level.index, author = level.author, type = level.type, reward = level.reward,
            });
            changes.Add(() => Write(body, level));
        }
        changes.Add(() =>
        {
            for (int gone = pack.levelRecords.Count; File.Exists(Target($"{packedPath}/{gone}.bin")); gone++)
                File.Delete(Target($"{packedPath}/{gone}.bin"));
        });
        foreach (string file in folder.OwnFiles.Except(numbers.Select(folder.FileOf)))
        {
            HasPacked = false;
            faults.Add((file, int.TryParse(Path.GetFileNameWithoutExtension(file), out _)
                ? $"{numbers.Length + 1}.txt is missing before it" : "its name isn't a level's number"));
        }
        return pack;
    }

    /// <summary>Reads a level from the file that people edit. Returns null if the level has a fault or can't be read.</summary>
    LevelData? Read(LevelFolder folder, int number)
    {
        try
        {
            var level = folder.Read(number);
            LevelFault[] found = [.. LevelRules.Faults(level)];
            faults.AddRange(found.Select(fault => (folder.FileOf(number), fault.Text)));
            return found.Length == 0 ? level : null;
        }
        catch (IOException e)
        {
            faults.Add((folder.FileOf(number), e.Message));
            return null;
        }
    }

    /// <summary>Returns the last good version of a level, or null if there's none.</summary>
    LevelData? Packed(string body) =>
        File.Exists(Target(body)) ? Serializer.Deserialize<LevelData>(File.ReadAllBytes(Target(body)).AsSpan()) : null;

    /// <summary>Reads one of the game's tables from the file that people edit.</summary>
    static List<T> Table<T>(string name) => Json.Compact.Read<List<T>>(Resources.Text($"tables/{name}.json") ?? "") ?? [];

    string Target(string name) => Path.Combine(target, name);

    void Write<T>(string name, T data)
    {
        string path = Target(name);
        using var packed = new MemoryStream();
        Serializer.Serialize(packed, data);
        var bytes = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        if (!File.Exists(path) || !bytes.SequenceEqual(File.ReadAllBytes(path))) SafeFile.Write(path, bytes);
    }
}
