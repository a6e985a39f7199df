namespace Zephra;

/// <summary>The mode for extreme levels: each is played once, for a reward.</summary>
public sealed class ExtremeMode() : GameMode("EXTREMELEVEL")
{
    public override bool IsContentMode => true;
    public override int GetBadges(LevelType type) => 5;
    public override PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) => PiggyBankCollectPlace.ExtremeLevel;
    public override bool CostsMoreThanLevel => true;

    public override PackData Pack => Root.Data.extreme;
    public override LevelData GetLevel(int index) => PlayersLevel;

    /// <summary>The open extreme level. If none is open, it's the last one that was begun, which may still be in progress.</summary>
    public override LevelData PlayersLevel =>
        ExtremeLevelManager.IsExtremeLevel ? ExtremeLevelManager.GetExtremeLevelData()! : ExtremeLevelManager.LastPlayed;

    public override string StagePath => "999_CUSTOM/000_EXTREMELEVEL";
    public override string GetResultName(int levelNumber) => LogName;
    public override Phrase GetCaption(LevelData level) => new("EXTREME LEVEL - {0}", level.index + 1);

    public override LevelLook GetLook(LevelType type) => new("EXTREME", "btn_pink_s", "icon_extremelevel", Tone.Pink);
    public override bool LooksNormalOnceCleared => false;
    public override string GetWarning(LevelType type) => "EXTREME LEVEL!";

    public override void OnStarted() => ExtremeLevelManager.CheckPlayed();

    /// <summary>
    /// Saves the clear, and grants the reward with it: the player keeps the reward even if they end the game before seeing it.
    /// </summary>
    public override void RecordClear(GameResult result)
    {
        base.RecordClear(result);
        Goods.Grant([.. ExtremeLevelManager.ExtremeRewardInfos], nameof(COFFREY_WHERE.event_extreme), willFly: true);
    }

    public override Task<string?> ShowResult(GameResult result) => ExtremeResultPopup.Open(result.End);

    public override (LevelData Level, GameMode Mode) GetNext(LevelData level) =>
        ExtremeLevelManager.IsExtremeLevel ? (PlayersLevel, this) : (Root.Data.PlayersLevel, GAME_MODE.NORMAL);
}
