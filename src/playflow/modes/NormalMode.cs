/*
 * Decides what a main level brings, how its clear is stored and what follows it. The play page
 * passes the choice from ShowResult to GetWayOut, and looks for a level only if that returns null.
 * GetNext may then hand over to another mode.
 */
namespace Zephra;

/// <summary>The main levels, one after another. Extreme levels come in between.</summary>
public sealed class NormalMode() : GameMode("NORMAL")
{
    public override bool IsContentMode => true;

    public override int GetBadges(LevelType type) => type switch
    {
        LevelType.NORMAL => 1,
        LevelType.HARD => 3,
        LevelType.SUPERHARD => 5,
        _ => 0,
    };

    public override string StagePath => "000_NORMAL/000_NORMAL";
    public override string GetResultName(int levelNumber) => $"{levelNumber:0000}";
    public override Phrase GetCaption(LevelData level) => new("LEVEL - {0}", level.index + 1);

    public override string? GetWarning(LevelType type) => type switch
    {
        LevelType.HARD => "HARD LEVEL!",
        LevelType.SUPERHARD => "SUPER HARD LEVEL!",
        _ => null,
    };

    public override void RecordClear(GameResult result)
    {
        base.RecordClear(result);
        LevelRoot.CheatClearPrevLevels(result.Level);
        // The number counts from 1, so it equals the next level's index: clearing index 4 passes
        // 5.
        Root.Data.gameData.MoveOn(result.LevelNumber);
    }

    public override Task<string?> ShowResult(GameResult result) =>
        result.HasReward ? ClearRewardPopup.Open(result.End) : ResultPopup.Open(result.End);

    /// <summary>
    /// Next after the last level must leave the page here, because the base GetNext would return
    /// that same level again.
    /// </summary>
    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) =>
        choice is WayOn.Next && IsLast(level)
            ? (PlayPage.FromPageName, Lobby.IsMain ? WayOn.GoldenCup : null) : base.GetWayOut(choice, level);

    public override (LevelData Level, GameMode Mode) GetNext(LevelData level) =>
        ExtremeLevelManager.IsExtremeLevel ? (ExtremeLevelManager.GetExtremeLevelData()!, GAME_MODE.EXTREMELEVEL) : base.GetNext(level);
}
