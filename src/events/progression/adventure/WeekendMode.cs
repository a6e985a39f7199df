namespace Zephra;

/// <summary>The levels of the weekend adventure, from the main pack. A lost level leads back to the first one of its stage.</summary>
public sealed class WeekendMode() : GameMode("WEEKEND")
{
    /// <summary>Whether the player is in a level whose result isn't known yet.</summary>
    static readonly PerLevel<bool> isPlaying = new();

    public override bool IsNarrownessLogged => false;
    public override float LifeFactor => 1.05f;

    public override string StagePath => "002_WEEKEND/000_WEEKEND";
    public override LevelData PlayersLevel => CustomAdventureManager.Level;
    public override Phrase GetCaption(LevelData level) => new("EVENT LEVEL - {0}", CustomAdventureManager.ClearCount + 1);

    public override LevelLook GetLook(LevelType type) => base.GetLook(LevelType.NORMAL)!;
    public override Sky GetSky(LevelType type) => Sky.Play;

    public override bool CostsMoreThanLevel => CustomAdventureManager.ClearCount > 0;

    public override string GetQuitQuestion(bool isRestart) =>
        "Are you sure you want to\ngive up this round?\n<color=red>You will go back to level1!</color>";

    public override void OnStarted() => isPlaying.Value = true;
    public override void OnGivenUp() => SetResult(false);
    public override void RecordClear(GameResult result) => SetResult(true);

    static void SetResult(bool isClear)
    {
        if (!isPlaying.Value) return;
        isPlaying.Value = false;
        CustomAdventureManager.SetResult(isClear);
    }

    public override Task<string?> ShowResult(GameResult result) => AdventureEventResultPopup.Open(result.IsClear, result.StarCount);

    /// <summary>Returns the level after a lost one: the first of the stage.</summary>
    public override LevelData GetAgain(LevelData level) => PlayersLevel;

    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) =>
        choice is WayOn.Adventure ? (nameof(AdventureEventPage), null) : base.GetWayOut(choice, level);
}
