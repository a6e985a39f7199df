namespace Zephra;

/// <summary>Rounds of the golden cup, with levels from the main pack.</summary>
public sealed class GoldenCupMode() : GameMode("GOLDENCUP")
{
    public override bool IsOn => GoldenCupManager.CanPlay;
    public override bool IsContentMode => true;
    public override bool IsRaced => true;
    public override int GetBadges(LevelType type) => 3;
    public override PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) => PiggyBankCollectPlace.GoldenCup;
    public override bool IsNarrownessLogged => false;
    public override float LifeFactor => 1.1f;

    public override LevelData? GetLevel(int index) => GoldenCupManager.GetCurrentLevelData();
    public override LevelData PlayersLevel => GoldenCupManager.GetCurrentLevelData() ?? base.PlayersLevel;
    public override int GetPlayedLevelIndex(LevelData level) => GoldenCupManager.GetCurrentRoundIndex();
    public override string StagePath => $"003_LEAGUE/{GoldenCupManager.GetSeasonNumber():D3}_GOLDENCUP";
    public override string GetResultName(int levelNumber) => LogName;

    /// <summary>The number of rounds that the player has cleared; before the first one, the number of main levels.</summary>
    public override int PlayersPlace =>
        GoldenCupManager.GetCurrentRoundIndex() is > 0 and var round ? round : Root.Data.pack.levelRecords.Count;

    public override Phrase GetCaption(LevelData level) => new("ROUND - {0}", GoldenCupManager.GetCurrentRoundIndex() + 1);

    public override string GetStageName(LevelData level) =>
        $"{StagePath}/{GoldenCupManager.GetCurrentRoundIndex() + 1}@{level.author}_{level.index + 1}";

    public override LevelLook GetLook(LevelType type) => new("GOLDEN CUP", "btn_play_gold", null, Tone.Gold);
    public override bool LooksNormalOnceCleared => false;
    public override Sky GetSky(LevelType type) => Sky.PlayGoldenCup;

    /// <summary>The look of the popup that asks whether the player wants to give up.</summary>
    public static LevelLook QuitLook => new("GOLDEN CUP", "btn_gold_s", null, Tone.Gold);

    public override void RecordClear(GameResult result)
    {
        // The log names the current round, so it's written before the clear ends that round.
        Guard.Try(() => GoldenCupManager.SendLogLevelClear(WinInfo.WIN));
        GoldenCupManager.LevelClear();
    }

    public override async Task<string?> ShowResult(GameResult result) => await GoldenCupResultPopup.Open(result.End);

    public override string HomePage => nameof(GoldenCupPage);

    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) =>
        GoldenCupManager.GetCurrentRoundIndex() == 1 ? (HomePage, WayOn.FirstTrophy)
        : GoldenCupManager.IsFinished ? (HomePage, null)
        : base.GetWayOut(choice, level);

    public override (LevelData Level, GameMode Mode) GetNext(LevelData level) => (GoldenCupManager.GetCurrentLevelData()!, this);
}
