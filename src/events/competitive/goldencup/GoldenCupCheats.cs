namespace Zephra;

/// <summary>For developers: begins the cup with all main levels cleared, adds trophies, and moves the time past the season's end.</summary>
static class GoldenCupCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Golden Cup",
        ("Begin", Begin),
        ("One more trophy", GoldenCupManager.LevelClear),
        ("Reset Golden Cup", () => GoldenCupManager.ForceReset().Forget()),
        ("To the end", () =>
        {
            Travel.ToEnd(GoldenCupManager.GetRemainTime(), TimeSpan.FromMinutes(1));
            Travel.StartAnew();
        }));

    static void Begin()
    {
        Travel.Change(() => GoldenCupManager.DidShowAlarmPopupThisSeason = false);
        Travel.ToLevel(Root.Data.pack.levelRecords.Count);
        var last = Root.Data.pack.levelRecords[^1];
        last.record.isClear = true;
        last.SaveContext();
        Root.Data.gameData.record.currentLevelIndex = Root.Data.pack.levelRecords.Count;
        Root.Data.gameData.SaveContext();
        Travel.StartAnew();
    }
}
