namespace Zephra;

/// <summary>A way to play levels. Whatever depends on it is asked here, and each mode answers what is its own.</summary>
public abstract class GameMode(GAME_MODE id)
{
    /// <summary>By their numbers.</summary>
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

    /// <summary>The mode of the level that is played or offered.</summary>
    public static GameMode Current => Of(MainPage.gameMode);

    // ---- What it is ----

    /// <summary>Coins are earned and spent in it.</summary>
    public virtual bool IsForReal => true;

    /// <summary>The road through the main levels, on which the game is learnt.</summary>
    public virtual bool IsMain => id == GAME_MODE.NORMAL;

    /// <summary>Gifts, streaks, offers and the season pass go with it.</summary>
    public virtual bool IsContentMode => false;

    /// <summary>What a first clear brings for the season pass.</summary>
    public virtual int GetBadges(LevelType type) => 0;

    /// <summary>The kind of level by which stars fill the piggy bank.</summary>
    public virtual PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) =>
        PiggyBankManager.ConvertLevelTypeToPiggyBankCollectPlace(type);

    /// <summary>The board gets new rows until it's full. The player chooses no boosters before it.</summary>
    public virtual bool IsEndless => false;
    public virtual bool CanRestart => true;

    /// <summary>A lost player may go on.</summary>
    public virtual bool CanRevive => true;

    /// <summary>Whether analysts want to know how narrowly its levels are won and lost.</summary>
    public virtual bool IsNarrownessLogged => true;

    /// <summary>What a block has of the life that its level gives it.</summary>
    public virtual float LifeFactor => 1;

    /// <summary>The key for what is remembered of the mode's levels, since other modes have levels of the same numbers.</summary>
    public string KeyOf(string key) => IsMain ? key : $"{key}_{id}";

    // ---- Its levels ----

    /// <summary>None where levels are made up.</summary>
    public virtual PackData? Pack => Root.Data.pack;

    public virtual LevelData? GetLevel(int index) => Pack?[index];

    /// <summary>The one that the player has come to.</summary>
    public virtual LevelData PlayersLevel => Root.Data.PlayersLevel;

    /// <summary>What the player calls a level.</summary>
    public abstract Phrase GetCaption(LevelData level);

    /// <summary>What the player calls a level on the way to it.</summary>
    public virtual Phrase GetPlayCaption(LevelData level) => GetCaption(level);

    /// <summary>What logs call a level.</summary>
    public virtual string GetStageName(LevelData level) => $"{StagePath}/{level.index + 1}@{level.author}";

    protected abstract string StagePath { get; }

    /// <summary>As in "Goldencup".</summary>
    public string LogName => $"{id}"[..1] + $"{id}"[1..].ToLowerInvariant();

    /// <summary>The index by which the player counts what he plays: in the golden cup, that of the round.</summary>
    public virtual int GetPlayedLevelIndex(LevelData level) => level.index;

    // ---- Looks ----

    public virtual LevelLook? GetLook(LevelType type) => type switch
    {
        LevelType.NORMAL => new("", "btn_green_long", null, Tone.Leaf),
        LevelType.HARD => new("HARD", "btn_red_s", "badge_hard", Tone.Vermilion),
        LevelType.SUPERHARD => new("SUPER HARD", "btn_purple_s", "badge_superhard", Tone.Violet),
        _ => null,
    };

    /// <summary>Once cleared, a hard level looks like any other.</summary>
    public virtual bool IsTamedByClear => true;

    public virtual Sky GetSky(LevelType type) => type == LevelType.NORMAL ? Sky.Play : Sky.PlayHard;

    /// <summary>Said at a level's start in place of "START!".</summary>
    public virtual string? GetWarning(LevelType type) => null;

    // ---- A level's course ----

    /// <summary>A level has begun.</summary>
    public virtual void OnStarted() { }

    /// <summary>The player has lost the level, or leaves it before its end.</summary>
    public virtual void OnGivenUp()
    {
        if (IsContentMode) MedalRushManager.ResetMedalCount();
    }

    /// <summary>Giving up a level loses others with it.</summary>
    public virtual bool CostsMoreThanLevel => false;

    public virtual string GetQuitQuestion(bool isRestart) => "Are you sure you want to\ngive up this round?";

    /// <summary>What the player keeps of a clear. It's written together with the coins that the clear brings.</summary>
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

    /// <summary>Opens the popup after a level, and ends with what the player chose there.</summary>
    public abstract Task<string?> ShowResult(GameResult result);

    // ---- Where the player goes then ----

    /// <summary>The page from which the player comes to its levels.</summary>
    public virtual string HomePage => nameof(MainPage);

    /// <summary>
    /// The page to which a choice leads, and what is to happen there. None where a level follows: the next one, or the same again. The
    /// player has come from the home page of some mode.
    /// </summary>
    public virtual (string Page, object? Param)? GetWayOut(string? choice, LevelData level, GameMode from) => choice switch
    {
        "close" => (from.HomePage, "main"),
        "premiumpass" or "starleague" => (from.HomePage, choice),
        _ => null,
    };

    /// <summary>Where the player goes if he doesn't want the next level after all: to where he chose the last one.</summary>
    public virtual (string Page, object? Param) GetWayBack(GameMode from) => (from.HomePage, "main");

    /// <summary>What follows a level. The last one follows itself.</summary>
    public virtual (LevelData Level, GAME_MODE Mode) GetNext(LevelData level) =>
        (Pack![Math.Min(level.index + 1, Pack.levelRecords.Count - 1)], id);

    /// <summary>What follows when the player gives up a level to begin anew.</summary>
    public virtual LevelData GetAgain(LevelData level) => level;

    protected bool IsLast(LevelData level) => level.index + 1 == Pack!.levelRecords.Count;
}
