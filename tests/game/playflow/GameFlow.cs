namespace Zephra.Game.Tests;

/// <summary>Runs the whole game from its start. The player has cleared the given number of levels.</summary>
sealed class GameFlow
{
    public Stage Stage { get; private set; }

    public GameFlow(int cleared = 0)
    {
        Stage = BeginAnew();
        KaironHelper.Forget();
        Platform.IsTOSAgreed = true;
        UpdatePopup.SetSeen(); // the player has read the news
        StarterKitManager.SetShownPopup(); // the player has seen the starter kit's offer
        BallSkinBundlePopup.isSeen.Value = true;
        Daily7RewardManager.IsResting = true;
        MissionPopup.IsExplained = TeamManager.HasShownTutorial = true;
        Root.Reload();
        for (int i = 0; i < cleared; i++)
        {
            var level = Root.Data.pack.levelRecords[i];
            level.record.isClear = true;
            level.SaveContext();
        }
        SetLevel(cleared);
        PiggyBankManager.SetIntroduced(); // the player knows the piggy bank
        Start();
    }

    void Start()
    {
        StarLeagueManager.SetPopupIndex(); // the player knows the star league, whatever day it is
        Startup.Start();
        Stage.Until(() => Page != null && !PageManager.IsChanging);
    }

    /// <summary>
    /// Closes the program and starts it again with what it has saved. An action can change something while the program is closed.
    /// </summary>
    public void Restart(Action? meanwhile = null)
    {
        App.Pause(true);
        Stage = new();
        meanwhile?.Invoke();
        Preferences.Open(Folders.Data);
        World.Reset();
        Root.Reload();
        Start();
    }

    public static GameManager Game => GameManager.Instance;
    public static string? Page => PageManager.CurrentPage?.GetName();
    public static string? Popup => PopupManager.CurrentPopup?.GetName();

    /// <summary>The text of the lobby's PLAY button, such as "LEVEL-5".</summary>
    public static string? NextLevel => World.Find<TabMainPageHome>()?.Owner.Find("btnPlay")!.Get<Button>()!.Caption.Text;

    /// <summary>Opens a main level, and waits until the player can shoot. Levels count from 0.</summary>
    public void Enter(int level)
    {
        if (Page != nameof(PlayPage) || Game.currentLevelIndex != level)
            PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[level], GAME_MODE.NORMAL));
        Stage.Until(() => !PageManager.IsChanging);
        Stage.Seconds(0.1); // the level's gifts come first
        Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
    }

    /// <summary>
    /// Waits for the ready popup, presses PLAY, and waits until the player can shoot. Checks that it's this level; levels count from 0.
    /// </summary>
    public void Begin(int level)
    {
        Await(nameof(ReadyPopup));
        Tap("btnPlay");
        Await(null);
        AwaitTurn();
        Assert.Equal(level, Game.currentLevelIndex);
    }

    /// <summary>
    /// Wins the level by breaking all blocks, or loses it by a block on the ground. The game checks the board after the delay, in seconds.
    /// </summary>
    public void End(bool isClear, float delay = 0)
    {
        if (isClear)
            foreach (var block in Game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        else Game.Blocks.Add(Game.CreateBlock(Game.Blocks.Count, 0, 0, 0, new(TileType.NORMAL, 1, 0, 0), false));
        Game.CheckGameState(delay);
    }

    public void Await(string? popup) => Stage.Until(() => Popup == popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock);

    /// <summary>Waits until the player can shoot.</summary>
    public void AwaitTurn() => Stage.Until(() =>
        Page == nameof(PlayPage) && !PageManager.IsChanging && Popup == null && Game.State == GameManager.STATE.CAN_INPUT);

    public void AwaitPage(string page) => Stage.Until(() => Page == page && !PageManager.IsChanging);

    public void Tap(string button) => Stage.Tap(button);

    /// <summary>Closes all popups, until there has been none for a second.</summary>
    public void CloseAll()
    {
        for (double calm = 0; calm < 1; calm += 0.1)
        {
            Stage.Seconds(0.1);
            if (Popup == null) continue;
            calm = 0;
            if (!PopupManager.IsChanging && !ScreenMultiLock.IsLock) Gallery.LeaveCard(Stage);
        }
    }

    /// <summary>Waits for an ad. Watches it to its end, or leaves it with Escape.</summary>
    public void Watch(bool toTheEnd = true)
    {
        Stage.Until(() => World.Find<AdScene>() != null);
        if (!toTheEnd) Stage.Press(Key.Escape);
        Stage.Until(() => !ScreenLock.IsLock);
    }
}
