namespace Zephra;

/// A way to play levels. Whatever depends on it is asked here, and each mode answers what is its own.
public abstract class GameMode(GAME_MODE id)
{
    /// By their numbers.
    static readonly GameMode[] all =
    [
        new NormalMode(),
        new HolidayMode(GAME_MODE.VALENTINE, "000_VALENTINE", static () => Root.Data.valentine),
        new HolidayMode(GAME_MODE.EASTER, "001_EASTER", static () => Root.Data.easter),
        new HolidayMode(GAME_MODE.MOTHERSDAY, "002_MOTHERSDAY", static () => Root.Data.mothersday),
        new HolidayMode(GAME_MODE.SUMMER, "004_SUMMER", static () => Root.Data.summer),
        new HolidayMode(GAME_MODE.HALLOWEEN, "005_HALLOWEEN", static () => Root.Data.halloween),
        new HolidayMode(GAME_MODE.THANKSGIVINGDAY, "006_THANKSGIVINGDAY", static () => Root.Data.thanksgivingday),
        new HolidayMode(GAME_MODE.CHRISTMAS, "007_CHRISTMAS", static () => Root.Data.christmas),
        new ExtremeMode(),
        new HolidayMode(GAME_MODE.FIREWORKS, "003_FIREWORKS", static () => Root.Data.fireworks),
        new GoldenCupMode(),
        new WeekendMode(),
        new ClassicMode(),
    ];

    static readonly GameMode trial = new TrialMode();

    public GAME_MODE Id => id;

    public static GameMode Of(GAME_MODE gameMode) => TrialMode.IsOn && gameMode == GAME_MODE.NORMAL ? trial : (uint)gameMode < all.Length
        ? all[(int)gameMode]
        : throw new ArgumentOutOfRangeException(nameof(gameMode), gameMode, null);

    /// The mode of the level that is played or offered.
    public static GameMode Current => Of(MainPage.gameMode);

    // ---- What it is ----

    /// Coins are earned and spent in it.
    public virtual bool IsForReal => true;

    /// The road through the main levels, on which the game is learnt.
    public virtual bool IsMain => id == GAME_MODE.NORMAL;

    /// Gifts, streaks, offers and the season pass go with it.
    public virtual bool IsContentMode => false;

    /// What a first clear brings for the season pass.
    public virtual int GetBadges(LevelType type) => 0;

    /// The kind of level by which stars fill the piggy bank.
    public virtual PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) =>
        PiggyBankManager.ConvertLevelTypeToPiggyBankCollectPlace(type);

    /// The board gets new rows until it's full. The player chooses no boosters before it.
    public virtual bool IsEndless => false;
    public virtual bool CanRestart => true;

    /// A lost player may go on.
    public virtual bool CanRevive => true;

    /// Whether analysts want to know how narrowly its levels are won and lost.
    public virtual bool IsNarrownessLogged => true;

    /// What a block has of the life that its level gives it.
    public virtual float LifeFactor => 1;

    /// The key for what is remembered of the mode's levels, since other modes have levels of the same numbers.
    public string KeyOf(string key) => IsMain ? key : $"{key}_{id}";

    // ---- Its levels ----

    /// None where levels are made up.
    public virtual PackData? Pack => Root.Data.pack;

    public virtual LevelData? GetLevel(int index) => Pack?[index];

    /// The one that the player has come to.
    public virtual LevelData PlayersLevel => Root.Data.PlayersLevel;

    /// What the player calls a level.
    public abstract Phrase GetCaption(LevelData level);

    /// What the player calls a level on the way to it.
    public virtual Phrase GetPlayCaption(LevelData level) => GetCaption(level);

    /// What logs call a level.
    public virtual string GetStageName(LevelData level) => $"{StagePath}/{level.index + 1}@{level.author}";

    protected abstract string StagePath { get; }

    /// As in "Goldencup".
    public string LogName => $"{id}"[..1] + $"{id}"[1..].ToLowerInvariant();

    /// The index by which the player counts what he plays: in the golden cup, that of the round.
    public virtual int GetPlayedLevelIndex(LevelData level) => level.index;

    // ---- Looks ----

    public virtual LevelLook? GetLook(LevelType type) => type switch
    {
        LevelType.NORMAL => new("", "btn_green_long", null, Tone.Leaf),
        LevelType.HARD => new("HARD", "btn_red_s", "badge_hard", Tone.Vermilion),
        LevelType.SUPERHARD => new("SUPER HARD", "btn_purple_s", "badge_superhard", Tone.Violet),
        _ => null,
    };

    /// Once cleared, a hard level looks like any other.
    public virtual bool IsTamedByClear => true;

    public virtual Sky GetSky(LevelType type) => type == LevelType.NORMAL ? Sky.Play : Sky.PlayHard;

    /// Said at a level's start in place of "START!".
    public virtual string? GetWarning(LevelType type) => null;

    // ---- A level's course ----

    /// A level has begun.
    public virtual void OnStarted() { }

    /// The player has lost the level, or leaves it before its end.
    public virtual void OnGivenUp()
    {
        if (IsContentMode) MedalRushManager.ResetMedalCount();
    }

    /// Giving up a level loses others with it.
    public virtual bool CostsMoreThanLevel => false;

    public virtual string GetQuitQuestion(bool isRestart) => "Are you sure you want to\ngive up this round?";

    /// What the player keeps of a clear. It's written together with the coins that the clear brings.
    public virtual void RecordClear(GameResult result)
    {
        var level = result.Level;
        var header = Pack!.levelRecords[level.index];
        level.record.isClear = header.record.isClear = true;
        if (IsContentMode && result.WonStars > 0) level.record.starCount = header.record.starCount = result.StarCount;
        level.SaveContext();
        header.SaveContext();
        LevelRoot.CheatClearPrevLevels(level);
    }

    /// Opens the popup after a level, and ends with what the player chose there.
    public abstract Task<string?> ShowResult(GameResult result);

    // ---- Where the player goes then ----

    /// The page from which the player comes to its levels.
    public virtual string HomePage => nameof(MainPage);

    /// The page to which a choice leads, and what is to happen there. None where a level follows: the next one, or the same again.
    /// The player has come from the home page of some mode.
    public virtual (string Page, object? Param)? GetWayOut(string? choice, LevelData level, GameMode from) => choice switch
    {
        "close" => (from.HomePage, "main"),
        "premiumpass" or "starleague" => (from.HomePage, choice),
        _ => null,
    };

    /// Where the player goes if he doesn't want the next level after all: to where he chose the last one.
    public virtual (string Page, object? Param) GetWayBack(GameMode from) => (from.HomePage, "main");

    /// What follows a level. The last one follows itself.
    public virtual (LevelData Level, GAME_MODE Mode) GetNext(LevelData level) =>
        (Pack![Math.Min(level.index + 1, Pack.levelRecords.Count - 1)], id);

    /// What follows when the player gives up a level to begin anew.
    public virtual LevelData GetAgain(LevelData level) => level;

    protected bool IsLast(LevelData level) => level.index + 1 == Pack!.levelRecords.Count;
}
