namespace Zephra;

/// <summary>
/// A way to play levels. The rest of the game asks the mode for everything that depends on it, and each mode overrides what is different
/// there.
/// </summary>
public abstract class GameMode(string name)
{
    /// <summary>The modes that have a number in <see cref="GAME_MODE"/>, at the index of that number.</summary>
    static readonly GameMode[] all =
    [
        new NormalMode(),
        new HolidayMode(EVENT_TYPE.VALENTINE, () => Root.Data.valentine),
        new HolidayMode(EVENT_TYPE.EASTER, () => Root.Data.easter),
        new HolidayMode(EVENT_TYPE.MOTHERSDAY, () => Root.Data.mothersday),
        new HolidayMode(EVENT_TYPE.SUMMER, () => Root.Data.summer),
        new HolidayMode(EVENT_TYPE.HALLOWEEN, () => Root.Data.halloween),
        new HolidayMode(EVENT_TYPE.THANKSGIVINGDAY, () => Root.Data.thanksgivingday),
        new HolidayMode(EVENT_TYPE.CHRISTMAS, () => Root.Data.christmas),
        new ExtremeMode(),
        new HolidayMode(EVENT_TYPE.FIREWORKS, () => Root.Data.fireworks),
        new GoldenCupMode(),
        new WeekendMode(),
        new ClassicMode(),
    ];

    public string Name => name;

    public static GameMode Of(GAME_MODE mode) =>
        (uint)mode < all.Length ? all[(int)mode] : throw new ArgumentOutOfRangeException(nameof(mode), mode, null);

    public static implicit operator GameMode(GAME_MODE mode) => Of(mode);

    /// <summary>The mode of the level that the lobby offers.</summary>
    public static GameMode Lobby => MainPage.gameMode;

    /// <summary>The mode of the level in progress; between levels, the lobby's.</summary>
    public static GameMode Current => LevelInProgress.Current?.Mode ?? Lobby;

    // ---- Properties ----

    /// <summary>Whether the results count: for the player's progress and rubies, and for the logs.</summary>
    public virtual bool IsForReal => true;

    /// <summary>Whether a clear still counts for the mode. If not, the player can't pay for boosters or for playing on.</summary>
    public virtual bool IsOn => true;

    /// <summary>Whether a person is watching. If not, everything that only takes time is left out.</summary>
    public virtual bool IsWatched => true;

    /// <summary>Whether these are the main levels, in which players learn the game.</summary>
    public bool IsMain => this is NormalMode;

    /// <summary>Whether gifts, winning streaks, offers and the season pass are part of the mode.</summary>
    public virtual bool IsContentMode => false;

    /// <summary>Whether cleared levels count on the leaderboards and in races.</summary>
    public virtual bool IsRaced => IsMain;

    /// <summary>Returns the number of season pass badges for the first clear of a level.</summary>
    public virtual int GetBadges(LevelType type) => 0;

    /// <summary>Returns the kind of level that decides how many rubies a star brings into the piggy bank.</summary>
    public virtual PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) =>
        PiggyBankManager.ConvertLevelTypeToPiggyBankCollectPlace(type);

    /// <summary>Whether new rows come until the player loses. The number of turns is the score.</summary>
    public virtual bool IsEndless => false;

    /// <summary>
    /// Returns the row that comes in at the top in a turn, counted from 1, or null if the level has no more rows than it began with.
    /// </summary>
    public virtual TileData[]? NextRow(int turn) => null;

    /// <summary>Whether a popup before each level lets the player choose boosters.</summary>
    public virtual bool HasReadyPopup => !IsEndless;

    /// <summary>Whether the logs record how narrowly levels are won and lost.</summary>
    public virtual bool IsNarrownessLogged => true;

    /// <summary>The life of each block is multiplied by this factor.</summary>
    public virtual float LifeFactor => 1;

    public virtual int GetBallCount(LevelData level) => level.ballCount;

    /// <summary>The speed of the game, as a factor for the usual speed.</summary>
    public virtual float Speed => 1;

    /// <summary>
    /// Returns the key under which something about the mode's levels is stored. It contains the mode's name, as levels of different modes
    /// have the same numbers.
    /// </summary>
    public string KeyOf(string key) => IsMain ? key : $"{key}_{name}";

    // ---- Levels ----

    /// <summary>The pack of the mode's levels; null if levels are generated.</summary>
    public virtual PackData? Pack => Root.Data.pack;

    public virtual LevelData? GetLevel(int index) => Pack?[index];

    /// <summary>The level that the player has reached.</summary>
    public virtual LevelData PlayersLevel => Root.Data.PlayersLevel;

    /// <summary>Returns a level's title for players.</summary>
    public abstract Phrase GetCaption(LevelData level);

    /// <summary>Returns a level's name for the logs.</summary>
    public virtual string GetStageName(LevelData level) => $"{StagePath}/{level.index + 1}@{level.author}";

    public abstract string StagePath { get; }

    /// <summary>The name with only its first letter as a capital, such as "Goldencup".</summary>
    protected string LogName => name[..1] + name[1..].ToLowerInvariant();

    /// <summary>Returns a level's name in the log of results, or null if results aren't logged. Level numbers count from 1.</summary>
    public virtual string? GetResultName(int levelNumber) => null;

    /// <summary>
    /// The number of the last main level that the player has cleared, or 0 if there's none. It's the first value of
    /// <see cref="LevelRoot.LastPlayedLevel"/>.
    /// </summary>
    public virtual int PlayersPlace => Math.Min(Root.Data.gameData.record.currentLevelIndex, Root.Data.pack.levelRecords.Count);

    /// <summary>Returns a level's index as the player knows it: in the golden cup, it's the index of the round.</summary>
    public virtual int GetPlayedLevelIndex(LevelData level) => level.index;

    // ---- Looks ----

    public virtual LevelLook? GetLook(LevelType type) => type switch
    {
        LevelType.NORMAL => new("", "btn_green_long", null, Tone.Leaf),
        LevelType.HARD => new("HARD", "btn_red_s", "badge_hard", Tone.Vermilion),
        LevelType.SUPERHARD => new("SUPER HARD", "btn_purple_s", "badge_superhard", Tone.Violet),
        _ => null,
    };

    /// <summary>Whether hard levels look like normal ones once they're cleared.</summary>
    public virtual bool LooksNormalOnceCleared => true;

    public virtual Sky GetSky(LevelType type) => type == LevelType.NORMAL ? Sky.Play : Sky.PlayHard;

    /// <summary>Returns the text that a level begins with in place of "START!", or null.</summary>
    public virtual string? GetWarning(LevelType type) => null;

    // ---- A level's course ----

    /// <summary>Called when a level has begun.</summary>
    public virtual void OnStarted() { }

    /// <summary>Called when the player can shoot, and again when a helper has changed the board before the shot.</summary>
    public virtual void OnTurn(GameManager game) { }

    /// <summary>Called when the player has lost the level, or leaves it before its end.</summary>
    public virtual void OnGivenUp()
    {
        if (IsContentMode) MedalRushManager.ResetMedalCount();
    }

    /// <summary>Whether losing the level would cost the player their medals.</summary>
    public bool CostsMedals => IsContentMode && MedalRushManager.HasMedals;

    /// <summary>Whether a player who gives up a level loses more than the level, even before the first shot.</summary>
    public virtual bool CostsMoreThanLevel => CostsMedals;

    public virtual string GetQuitQuestion(bool isRestart) => "Are you sure you want to\ngive up this round?";

    /// <summary>Stores the cleared level. It's saved together with the rubies that the clear brings.</summary>
    public virtual void RecordClear(GameResult result)
    {
        var level = result.Level;
        var header = Pack!.levelRecords[level.index];
        level.record.isClear = header.record.isClear = true;
        if (IsContentMode && result.WonStars > 0) level.record.starCount = header.record.starCount = result.StarCount;
        level.SaveContext();
        header.SaveContext();
    }

    /// <summary>Opens the popup after a level, and returns the player's choice.</summary>
    public abstract Task<string?> ShowResult(GameResult result);

    // ---- The way on after a level ----

    /// <summary>The page that offers the mode's levels.</summary>
    public virtual string HomePage => nameof(MainPage);

    /// <summary>The page that the player came from, with its parameter.</summary>
    public virtual (string Page, object? Param) WayHome => (PlayPage.FromPageName, WayOn.Main);

    /// <summary>Returns the page that the player's choice leads to, or null if a level follows: the next one, or the same again.</summary>
    public virtual (string Page, object? Param)? GetWayOut(string? choice, LevelData level) => choice switch
    {
        WayOn.Close or WayOn.SeasonEvent or WayOn.SeasonEventComplete => WayHome,
        WayOn.PremiumPass or WayOn.StarLeague => (PlayPage.FromPageName, choice),
        _ => null,
    };

    /// <summary>The page that opens if the player closes the popup before the next level.</summary>
    public virtual (string Page, object? Param) WayBack => WayHome;

    /// <summary>Returns the level after the given one. After the last level, it's the last one again.</summary>
    public virtual (LevelData Level, GameMode Mode) GetNext(LevelData level) =>
        (Pack![Math.Min(level.index + 1, Pack.levelRecords.Count - 1)], this);

    /// <summary>Returns the level with which a player starts again after giving one up.</summary>
    public virtual LevelData GetAgain(LevelData level) => level;

    protected bool IsLast(LevelData level) => level.index + 1 == Pack!.levelRecords.Count;
}
