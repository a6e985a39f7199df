namespace Zephra.Backends.Tests;

/// <summary>
/// Plays the whole game as a new player: a few levels at noon or in the evening of each day, until there are no more levels. The game
/// reaches the services only after the last level, for the golden cup: waiting for them all the time would make the test much longer on a
/// busy computer.
/// </summary>
public sealed class NewPlayerTests : TestServices
{
    const int LevelsADay = 3;

    /// <summary>How long the player looks at a popup before trying to close it, in tenths of a second.</summary>
    const int Patience = 6;

    /// <summary>After this many tenths of a second, the player presses a button of a popup that can't be closed.</summary>
    const int Obedience = 20;

    /// <summary>After this many tenths of a second at the same popup or page, the player is stuck, and the test fails.</summary>
    const int Despair = 300;

    const int MaxSavedBytes = 96 << 10;

    /// <summary>
    /// The lobby's icons, each with the first and the last level at which the player may see it for the first time. Some come only on the
    /// next day or hour after their level.
    /// </summary>
    static readonly (string Icon, int First, int Last)[] features =
    [
        (nameof(LevelPageButton), 2, 2),
        (nameof(IconStarterKit), 2, 2),
        (nameof(IconMegaSale), 4, 4),
        (nameof(IconPiggyBank), 12, 12),
        (nameof(IconWeekendSale), 16, 16),
        (nameof(IconEventLevel), 31, 31),
        (nameof(IconStarLeague), 36, 46),
        (nameof(IconPremiumPass), 38, 38),
        (nameof(IconAdventureEvent), 41, 58),
        (nameof(DailyMissionButton), 45, 48),
        (nameof(IconMedalRush), 66, 69),
    ];

    /// <summary>Only these popups may open above another one in the lobby. All others have to come one after another.</summary>
    static readonly string[] asides =
    [
        nameof(HardLevelBundlePopup), nameof(ReadyBoosterTutorialPopup), nameof(PremiumPassRewardPopup), nameof(PremiumPassHelpPopup),
        nameof(NameInputPopup), nameof(ErrorPopup), nameof(ConnectedFailPopup),
    ];

    readonly Dictionary<string, int> found = [];
    readonly List<string> faults = [];
    DateTime now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Local);
    int clearsToday;
    (string? Page, string? Popup) inSight;
    int sameSight;

    static int Level => Root.Data.gameData.LevelNumber;

    void Note(LogLevel level, string text, Exception? error)
    {
        if (level >= LogLevel.Error) faults.Add($"{text} {error}");
    }

    void StartGame() => StartGame(now, hasServices: Root.Data.HasClearedAll);

    void Act()
    {
        var sight = (GameFlow.Page, GameFlow.Popup);
        sameSight = sight == inSight ? sameSight + 1 : 0;
        inSight = sight;
        Assert.True(sameSight < Despair, $"The player is stuck at {sight}");
        if (GameFlow.Popup != null) Answer(GameFlow.Popup);
        else if (GameFlow.Page == nameof(PlayPage)) Play();
        else if (GameFlow.Page == nameof(MainPage) && sameSight > 2) LookAround();
    }

    void Answer(string popup)
    {
        if (GameFlow.Page == nameof(MainPage) && PopupManager.GetPopupStackCount() > 1) Assert.Contains(popup, asides);
        if (sameSight < Patience) return;
        if (popup == nameof(ReadyPopup)) Stage.Tap("btnPlay");
        else if (sameSight < Obedience) Stage.Press(Key.Escape);
        else if (World.All<Button>().LastOrDefault(IsInReach) is { } button) Stage.Tap(button.Owner);
    }

    void Play()
    {
        var game = GameFlow.Game;
        if (!game.MayShoot)
        {
            if (game.tutorialHandler is { IsTutorial: true, IsHide: false }) Stage.Press(Key.Escape);
            return;
        }
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        game.CheckGameState(0);
        clearsToday++;
    }

    void LookAround()
    {
        foreach (var icon in World.All<BaseIcon>())
            if (icon.Owner.IsLive) found.TryAdd(icon.GetType().Name, Level);
        if (clearsToday < LevelsADay && !Root.Data.HasClearedAll) Stage.Tap("btnPlay");
        else if (clearsToday > 0)
        {
            clearsToday = 0;
            now = now.AddHours(now.Hour == 12 ? 32 : 16);
            StartGame();
        }
    }

    [Fact]
    public void A_new_player_finds_everything_in_its_time_up_to_the_golden_cup()
    {
        Log.Written += Note;
        try
        {
            StartGame();
            Stage.Until(() => GameFlow.Popup == nameof(ConsentPopup) && IsQuiet);
            foreach (var box in World.All<Toggle>().ToArray()) Stage.Tap(box.Owner);
            Stage.Tap("btnStart");
            for (int busy = 0; GameFlow.Page != nameof(GoldenCupPage); busy++)
            {
                Stage.Seconds(0.1);
                // On a busy computer, the services would otherwise seem to be silent for too long.
                SpinWait.SpinUntil(() => !WebRequestHelper.IsBusy, TimeSpan.FromMinutes(1));
                Assert.True(busy < Despair, $"Nothing can be done at {inSight}");
                if (!IsQuiet) continue;
                busy = 0;
                Act();
            }
        }
        finally
        {
            Log.Written -= Note;
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(3)));
        Assert.Equal(Root.Data.pack.levelRecords.Count + 1, Level);
        Assert.All(features, feature => Assert.InRange(found.GetValueOrDefault(feature.Icon), feature.First, feature.Last));
        Preferences.Flush();
        Assert.InRange(new DirectoryInfo(Folders.Data).GetFiles().Sum(file => file.Length), 1, MaxSavedBytes);
    }
}
