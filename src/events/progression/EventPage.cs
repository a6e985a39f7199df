namespace Zephra;

/// <summary>
/// A page with an event's own levels. The player goes back to the home page from which he has come, however many levels he has played.
/// </summary>
public abstract class EventPage : PageHandler
{
    CancellationTokenSource leaving = new();

    protected EventPage() => Page = Canvas.Screen(GetType().Name, 0);

    /// <summary>How its levels are played.</summary>
    protected abstract GameMode Mode { get; }

    protected SceneObject Page { get; }
    protected CoinBar CoinBar { get; private set; } = null!;

    /// <summary>The player can't leave while something happens that he's meant to see.</summary>
    protected virtual bool IsBusy => false;

    /// <summary>Above all that is on the page already.</summary>
    protected void BuildHeader()
    {
        Page.Header("");
        Page.TileButton("btnBack", "ic_back", 14, 14, 74, 80, _ => Press(() => Quit()));
        Page.TileButton("btnPause", "ic_gear", 98, 14, 74, 80, _ => Press(() => LevelSettingPopup.Open().Forget()));
        CoinBar = new(Page.Counter("icon_ruby", 436, 28, tapped: OnClickCoinBar));
        CoinBar.Owner.Add(new Button(OnClickCoinBar));
        Page.Add(this);
    }

    protected override void OnEnabled() => PlayerState.Forgotten += OnOtherPlayer;
    protected override void OnDisabled() => PlayerState.Forgotten -= OnOtherPlayer;

    /// <summary>The player has signed in, and goes on with a game of his from elsewhere.</summary>
    void OnOtherPlayer()
    {
        leaving.Cancel();
        LeaveForLobby().Forget();
    }

    async Task LeaveForLobby()
    {
        await After.Frame();
        await After.Until(static () => !PageManager.IsChanging);
        if (!IsDestroyed && PageManager.CurrentPage == this) PageManager.Change(nameof(MainPage));
    }

    /// <summary>
    /// What the page does by itself: each step begins when the last one has ended, and none once the player leaves, so that no card comes
    /// over another page.
    /// </summary>
    protected async Task Show(IEnumerable<Task> steps)
    {
        var left = leaving.Token;
        foreach (var step in steps)
        {
            await After.Until(() => step.IsCompleted, left);
            await step;
        }
    }

    /// <summary>Called by the page's buttons with what they do.</summary>
    protected void Press(Action action)
    {
        if (IsBusy) return;
        KzSoundHelper.Play("btn");
        action();
    }

    public override void OnWillEnter(object? param)
    {
        leaving = new();
        KzSoundHelper.PlayBGM("event");
        CoinBar.Init();
    }

    public override void OnWillLeave() => leaving.Cancel();

    public override void OnEscape()
    {
        if (!PageManager.IsChanging && PopupManager.CurrentPopup == null && !IsBusy) Quit();
    }

    protected void Quit(string? reason = null) => PageManager.Change(GameMode.Lobby.HomePage, reason);

    protected void Play(LevelData level) => ReadyPopup.OpenAndPlay(level, Mode).Forget();

    void OnClickCoinBar(SceneObject button) => Press(() => StorePopup.Open().Forget());
}
