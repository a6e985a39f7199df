namespace Zephra;

/// <summary>
/// A way to play levels: by which rules, and who plays. Whatever depends on it is asked here, and each mode answers what is its own.
/// </summary>
public abstract class GameMode(string name)
{
    /// <summary>Those that have a number in <see cref="GAME_MODE"/> stand in its place.</summary>
    static readonly GameMode[] all =
    [
        new NormalMode(),
        new HolidayMode(EVENT_TYPE.VALENTINE, static () => Root.Data.valentine),
        new HolidayMode(EVENT_TYPE.EASTER, static () => Root.Data.easter),
        new HolidayMode(EVENT_TYPE.MOTHERSDAY, static () => Root.Data.mothersday),
        new HolidayMode(EVENT_TYPE.SUMMER, static () => Root.Data.summer),
        new HolidayMode(EVENT_TYPE.HALLOWEEN, static () => Root.Data.halloween),
        new HolidayMode(EVENT_TYPE.THANKSGIVINGDAY, static () => Root.Data.thanksgivingday),
        new HolidayMode(EVENT_TYPE.CHRISTMAS, static () => Root.Data.christmas),
        new ExtremeMode(),
        new HolidayMode(EVENT_TYPE.FIREWORKS, static () => Root.Data.fireworks),
        new GoldenCupMode(),
        new WeekendMode(),
        new ClassicMode(),
    ];

    public string Name => name;

    public static GameMode Of(GAME_MODE mode) =>
        (uint)mode < all.Length ? all[(int)mode] : throw new ArgumentOutOfRangeException(nameof(mode), mode, null);

    public static implicit operator GameMode(GAME_MODE mode) => Of(mode);

    /// <summary>What the lobby offers from which the player has come.</summary>
    public static GameMode Lobby => MainPage.gameMode;

    /// <summary>That of the level in progress; between levels, that of the lobby.</summary>
    public static GameMode Current => LevelInProgress.Current?.Mode ?? Lobby;

    // ---- What it is ----

    /// <summary>What happens in it counts: for the player, for his coins, in the logs.</summary>
    public virtual bool IsForReal => true;

    /// <summary>Its levels still bring something. Those of an event don't once it's over.</summary>
    public virtual bool IsOn => true;

    /// <summary>
    /// Clearing a level that was begun in time still brings something. After an event's end that's at most the prize right behind the
    /// level. Else a player who has lost it isn't sold another chance.
    /// </summary>
    public virtual bool IsWorthClearing(LevelData level) => IsOn;

    /// <summary>Somebody looks on. Where nobody does, nothing is shown that takes time.</summary>
    public virtual bool IsWatched => true;

    /// <summary>The road through the main levels, on which the game is learnt.</summary>
    public bool IsMain => this is NormalMode;

    /// <summary>Gifts, streaks, offers and the season pass go with it.</summary>
    public virtual bool IsContentMode => false;

    /// <summary>Its levels bring the player forward on the boards and in a race.</summary>
    public virtual bool IsRaced => IsMain;

    /// <summary>What a first clear brings for the season pass.</summary>
    public virtual int GetBadges(LevelType type) => 0;

    /// <summary>The kind of level by which stars fill the piggy bank.</summary>
    public virtual PiggyBankCollectPlace GetPiggyBankPlace(LevelType type) =>
        PiggyBankManager.ConvertLevelTypeToPiggyBankCollectPlace(type);

    /// <summary>The board gets new rows until it's full. What counts are the turns until then.</summary>
    public virtual bool IsEndless => false;

    /// <summary>What comes in at the top for a turn, from 1; null where the level is all there is.</summary>
    public virtual TileData[]? NextRow(int turn) => null;

    /// <summary>The player prepares for each level, and chooses what he takes along.</summary>
    public virtual bool HasReadyPopup => !IsEndless;

    /// <summary>Whether analysts want to know how narrowly its levels are won and lost.</summary>
    public virtual bool IsNarrownessLogged => true;

    /// <summary>What a block has of the life that its level gives it.</summary>
    public virtual float LifeFactor => 1;

    public virtual int GetBallCount(LevelData level) => level.ballCount;

    /// <summary>How many times as fast as usual the game goes.</summary>
    public virtual float Speed => 1;

    /// <summary>The key for what is remembered of the mode's levels, since other modes have levels of the same numbers.</summary>
    public string KeyOf(string key) => IsMain ? key : $"{key}_{name}";

    // ---- Its levels ----

    /// <summary>None where levels are made up.</summary>
    public virtual PackData? Pack => Root.Data.pack;

    public virtual LevelData? GetLevel(int index) => Pack?[index];

    /// <summary>The one that the player has come to.</summary>
    public virtual LevelData PlayersLevel => Root.Data.PlayersLevel;

    /// <summary>What the player calls a level.</summary>
    public abstract Phrase GetCaption(LevelData level);

    /// <summary>What logs call a level.</summary>
    public virtual string GetStageName(LevelData level) => $"{StagePath}/{level.index + 1}@{level.author}";

    public abstract string StagePath { get; }

    /// <summary>As in "Goldencup".</summary>
    protected string LogName => name[..1] + name[1..].ToLowerInvariant();

    /// <summary>What the log of results calls a level, from 1. Null where it isn't told.</summary>
    public virtual string? GetResultName(int levelNumber) => null;

    /// <summary>What the log of the last level calls the one that the player has come to.</summary>
    public virtual int PlayersPlace => Math.Min(Root.Data.gameData.record.currentLevelIndex, Root.Data.pack.levelRecords.Count);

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

    /// <summary>The next shot is due.</summary>
    public virtual void OnTurn(GameManager game) { }

    /// <summary>The player has lost the level, or leaves it before its end.</summary>
    public virtual void OnGivenUp()
    {
        if (CanCostMedals) MedalRushManager.ResetMedalCount();
    }

    /// <summary>Not where the level's event has ended meanwhile: there the player can't save them by playing on.</summary>
    bool CanCostMedals => IsContentMode && IsOn;

    /// <summary>With the level the player would lose his streak.</summary>
    public bool CostsMedals => CanCostMedals && MedalRushManager.HasMedals;

    /// <summary>Giving up a level loses more with it, even before the first shot.</summary>
    public virtual bool CostsMoreThanLevel => CostsMedals;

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
    }

    /// <summary>Opens the popup after a level, and ends with what the player chose there.</summary>
    public abstract Task<string?> ShowResult(GameResult result);

    // ---- Where the player goes then ----

    /// <summary>The lobby that offers its levels.</summary>
    public virtual string HomePage => nameof(MainPage);

    /// <summary>Back to where the player has come from.</summary>
    public virtual (string Page, object? Param) WayHome => (PlayPage.FromPageName, WayOn.Main);

    /// <summary>The page to which a choice leads. None where a level follows: the next one, or the same again.</summary>
    public virtual (string Page, object? Param)? GetWayOut(string? choice, LevelData level) => choice switch
    {
        WayOn.Close or WayOn.SeasonEvent or WayOn.SeasonEventComplete => WayHome,
        WayOn.PremiumPass or WayOn.StarLeague => (PlayPage.FromPageName, choice),
        _ => null,
    };

    /// <summary>
    /// Where the player goes if he doesn't want the next level after all: to where he chose the last one. If their event is over, to where
    /// he's told so.
    /// </summary>
    public virtual (string Page, object? Param) WayBack => WayHome;

    /// <summary>What follows a level. The last one follows itself.</summary>
    public virtual (LevelData Level, GameMode Mode) GetNext(LevelData level) =>
        (Pack![Math.Min(level.index + 1, Pack.levelRecords.Count - 1)], this);

    /// <summary>What follows when the player gives up a level to begin anew.</summary>
    public virtual LevelData GetAgain(LevelData level) => level;

    protected bool IsLast(LevelData level) => level.index + 1 == Pack!.levelRecords.Count;
}
