namespace Zephra;

/// <summary>
/// A page with an event's own levels. Its back button leads to the home page from which the player came, even after they have played
/// levels.
/// </summary>
public abstract class EventPage : PageHandler
{
    CancellationTokenSource leaving = new();

    protected EventPage() => Page = Canvas.Screen(GetType().Name, 0);

    /// <summary>The mode in which the event's levels are played.</summary>
    protected abstract GameMode Mode { get; }

    protected SceneObject Page { get; }
    protected CoinBar CoinBar { get; private set; } = null!;

    /// <summary>Whether something happens that the player should see. They can't leave the page meanwhile.</summary>
    protected virtual bool IsBusy => false;

    /// <summary>Adds the buttons at the top. Called after everything else is on the page: they have to be above it.</summary>
    protected void BuildHeader()
    {
        Page.Header("");
        Page.TileButton("btnBack", "ic_back", 14, 14, 74, 80, _ => Press(() => Quit()));
        Page.TileButton("btnPause", "ic_gear", 98, 14, 74, 80, _ => Press(() => LevelSettingPopup.Open().Forget()));
        CoinBar = new(Page.Counter("icon_ruby", 436, 28, tapped: OnClickCoinBar));
        Page.Add(this);
    }

    protected override void OnEnabled() => PlayerState.Forgotten += OnOtherPlayer;
    protected override void OnDisabled() => PlayerState.Forgotten -= OnOtherPlayer;

    void OnOtherPlayer()
    {
        leaving.Cancel();
        BeginAnew(PlayerState.IsSameGame).Forget();
    }

    /// <summary>Begins anew here if the same game goes on. If another save was loaded, as after a sign-in, leaves for the lobby.</summary>
    async Task BeginAnew(bool isSameGame)
    {
        await After.Frame();
        await After.Until(() => !PageManager.IsChanging);
        if (IsDestroyed || PageManager.CurrentPage != this) return;
        if (isSameGame) OnWillEnter(null);
        else PageManager.Change(nameof(MainPage));
    }

    /// <summary>
    /// Runs steps that follow each other without the player, such as animations and popups. No step begins once the player leaves the page,
    /// so that no popup comes up over another page.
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

    /// <summary>Runs the action of one of the page's buttons, unless the page is busy.</summary>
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
