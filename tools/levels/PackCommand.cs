using System.CommandLine;
using ProtoBuf;
using Zephra.Engine;

namespace Zephra.Tools.Levels;

/// Makes what the game reads, the data tree and the levels in it, from the files that people edit. The build calls it.
static class PackCommand
{
    const string DataSet = "MASTER";

    public static Command Create()
    {
        var target = new Argument<string>("target") { Description = "The folder to fill." };
        var command = new Command("pack", "Packs levels, balls and missions for the game; the build does it by itself.") { target };
        command.SetAction(parsed => Run(parsed.GetRequiredValue(target)));
        return command;
    }

    static int Run(string target)
    {
        string levels = Path.Combine(target, DataSet);
        if (Directory.Exists(levels)) Directory.Delete(levels, true);
        int faults = 0;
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
        if (faults == 0) Write(Path.Combine(target, $"{typeof(Data.Root)}.{DataSet}.bin"), root);
        return Math.Min(faults, 1);

        PackData Pack(string folder, string path)
        {
            var pack = new PackData { path = path };
            for (int number = 1; Resources.Text($"levels/{folder}/{number}.txt") is { } text; number++)
            {
                var level = LevelText.Read(text);
                foreach (string fault in Rules.Faults(level)) Report($"{folder}/{number}.txt", fault);
                level.index = number - 1;
                // A level is remembered by its number. What was played and what the map shows are two records.
                level.key = $"{path}/{number}/played";
                pack.levelRecords.Add(new()
                {
                    key = $"{path}/{number}", index = level.index, author = level.author, type = level.type, reward = level.reward,
                });
                Write(Path.Combine(levels, path, $"{level.index}.bin"), level);
            }
            int count = pack.levelRecords.Count;
            if (count != Resources.In($"levels/{folder}").Length) Report(folder, $"{count + 1}.txt is missing among the levels");
            return pack;
        }

        // In the form that the build shows as an error of that file.
        void Report(string source, string fault)
        {
            faults++;
            Console.WriteLine($"{Path.Join(Resources.Root, "levels", source)} : error : {fault}");
        }
    }

    static List<T> Table<T>(string name) => Json.Compact.Read<List<T>>(Resources.Text($"tables/{name}.json") ?? "") ?? [];

    static void Write<T>(string path, T data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        Serializer.Serialize(file, data);
    }
}
