/*
 * Adds developer tools to the map: buttons that scroll it, and cheat pad entries that reset
 * progress. The map's constructor builds both, and Init shows or hides the buttons whenever the
 * map opens. The resets of whole packs stop if a level is being played; otherwise they reset their
 * own records first and end in CheatInitLevels.
 */
namespace Zephra;

/// <summary>For developers: jumps along the map, and resets levels.</summary>
public sealed partial class LevelRoot
{
    readonly SceneObject cheatButtons = new("cheats");

    void BuildCheatButtons(SceneObject page)
    {
        page.Put(cheatButtons, 14, 1040, 500, 72);
        Button("GoToFirstLevel", "First", 0, () => Teleport(0));
        // Rows is one past the last row of levels, so this scrolls to the golden cup: 23 levels
        // fill rows 0 to 4, and the cup is row 5.
        Button("GoToLastLevel", "Last", 1, () => Teleport(Rows));
        Button("GoToCurrLevel", "Current", 2, () => Teleport(PlayersRow));

        CheatPadManager.AddCheatButtons("Levels", ("Reset Default Pack's All Levels", InitLevels),
            ("Reset Current Event Pack's All Levels", InitCurrentEventLevels),
            ("Reset Last Played Level", ResetLastPlayedLevel));

        void Button(string name, string text, int place, Action tapped) =>
            cheatButtons.Button(name, "", 152 * place, 0, 144, 72, 22, Tone.Dusk, _ => tapped()).Caption.Text = text;
    }

    void SetCheatButton() => cheatButtons.Active = CheatManager.IsCheat;

    /// <summary>If cheats are on, marks all levels before this one as cleared: the developer may have jumped ahead.</summary>
    public static void CheatClearPrevLevels(LevelData level)
    {
        // The index counts from 0, so it equals the number of levels before this one: 7 for the
        // eighth level.
        if (CheatManager.IsCheat) GameMode.Current.Pack!.ClearFirst(level.index);
    }

    public static void InitLevels()
    {
        if (IsPlaying()) return;
        var player = Root.Data.gameData;
        // Must be reset before the page opens again below, as the map's widgets read it to decide
        // which levels are open.
        player.record.currentLevelIndex = 0;
        player.record.coinAddBlockIndex.Clear();
        player.SaveContext();
        ExtremeLevelManager.ResetCurrentRound();
        CheatInitLevels(Root.Data.pack, Root.Data.extreme);
    }

    public static void InitCurrentEventLevels()
    {
        if (IsPlaying() || EventManager.Running is not { } running) return;
        for (int reward = 0; reward < EventManager.RewardInfosList.Count; reward++)
            EventManager.SaveRewardRecord(running.Type, reward, false);
        CheatInitLevels(running.Levels);
    }

    static bool IsPlaying()
    {
        if (PageManager.CurrentPage is not PlayPage) return false;
        Debugger.Info("<color=green>Please use this button after leaving play page</color>");
        return true;
    }

    /// <summary>Resets all levels of these packs. The open page is updated.</summary>
    public static void CheatInitLevels(params PackData[] packs)
    {
        foreach (var levels in packs) levels.SetStars(null);
        PageManager.Change(PageManager.CurrentPage!.GetName());
    }
}
