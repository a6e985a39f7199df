namespace Zephra;

/// <summary>
/// Offers to sign in, so that the save is available on all of the player's computers. Returns whether the player has signed in.
/// </summary>
public sealed class DatasyncPopup : BasePopupHandler<bool>
{
    const float OfferTop = 262, WaitTop = 311;

    static readonly PerPlayer<bool> isPurchased = new();
    static readonly PerRun<CancellationTokenSource?> signingIn = new();

    readonly SceneObject body;

    public DatasyncPopup() => body = Look.Popup(this, _ => OnEscape());

    /// <summary>Whether the player has bought something for money in this run, and hasn't been offered to sign in since.</summary>
    public static bool IsPurchased { get => isPurchased.Value; set => isPurchased.Value = value; }

    public static bool CanShowPopup => KaironHelper.IsReadyToSocialLogin && IsPurchased && MultiPlatformUtility.IsDataSyncSupported;

    public static Task<bool> Open() => Open<DatasyncPopup>();

    /// <summary>
    /// Asks a player to sign in again, if the game has lost the sign-in. Returns false if the player cancels, and true otherwise, even if
    /// the sign-in has failed.
    /// </summary>
    public static Task<bool> OpenAgain(LoginBridge lost) => Open<DatasyncPopup>(lost);

    /// <summary>Cancels the current sign-in, if there's one.</summary>
    internal static void GiveUp() => signingIn.Value?.Cancel();

    /// <summary>A token that is cancelled together with the current sign-in, but not with a later one.</summary>
    internal static CancellationToken ThisSignIn => signingIn.Value?.Token ?? default;

    /// <summary>For the gallery: opens the popup as it waits for the browser.</summary>
    internal static Task<bool> OpenWaiting() => Open<DatasyncPopup>(LoginBridge.TYPE.FACEBOOK);

    /// <summary>While the game waits for the browser, Escape leads back to the offer; otherwise it closes the popup.</summary>
    public override void OnEscape()
    {
        if (CanPress && signingIn.Value is { IsCancellationRequested: false }) GiveUp();
        else base.OnEscape();
    }

    protected override void Fill(object? param)
    {
        IsPurchased = false;
        if (param is LoginBridge lost) SignInAgain(lost).Forget();
        else if (param is LoginBridge.TYPE type) WaitForBrowser(type);
        else Offer();
    }

    void Offer()
    {
        body.Clear();
        body.Card(OfferTop, 614, "SAVE GAME");
        body.CloseButton(OfferTop, _ => Answer());
        var scene = body.Picture("img_datasync", 120, 331, 400, 230).Owner;
        scene.Pinwheel(79, 96, 50);
        scene.Pinwheel(273, 80, 66);
        body.Text(Server.IsHomeOwn ? "Signing in is only a demo here:\nyour game stays on this computer."
            : "Sign in and your game is safe.\nPlay on from any computer!", 96, 564, 448, 72, 24);
        Network("btnFacebook", LoginBridge.TYPE.FACEBOOK, 650);
        Network("btnGoogle", LoginBridge.TYPE.GOOGLE, 748);
    }

    void Network(string name, LoginBridge.TYPE type, float y)
    {
        var button = body.Button(name, SocialMark.NameOf(type), 96, y, 448, 88, 30, Tone.Azure, _ => Press(() => ProcessConnect(type)));
        button.Owner.Picture("ui_mark", 25, 10, 62, 64);
        button.Owner.Picture(SocialMark.IconOf(type), 32, 17, 48, 48);
    }

    async Task ProcessConnect(LoginBridge.TYPE type)
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            await ConnectedFailPopup.Open();
            return;
        }
        var leaving = Leaving; // after the sign-in, Leaving may belong to the next time that the popup is shown
        using var cancel = BeginSignIn(type);
        bool isIn = await SignIn(type, cancel.Token);
        if (signingIn.Value == cancel) signingIn.Value = null;
        if (leaving.IsCancellationRequested) return;
        if (isIn)
        {
            await DatasyncSignResultPopup.Open(isIn: true);
            ClosePopup(true);
            return;
        }
        Offer();
        if (!cancel.IsCancellationRequested && await DatasyncSignErrorPopup.Open(type) == type) await ProcessConnect(type);
    }

    CancellationTokenSource BeginSignIn(LoginBridge.TYPE type)
    {
        signingIn.Value = CancellationTokenSource.CreateLinkedTokenSource(Leaving);
        WaitForBrowser(type);
        return signingIn.Value;
    }

    async Task SignInAgain(LoginBridge lost)
    {
        using var cancel = BeginSignIn(lost.Type);
        await lost.Login(cancel.Token);
        signingIn.Value = null;
        ClosePopup(!cancel.IsCancellationRequested);
    }

    /// <summary>Signs in, and syncs the save. If the sync fails, signs out again. Returns whether the player is signed in.</summary>
    static async Task<bool> SignIn(LoginBridge.TYPE type, CancellationToken cancel)
    {
        DataSyncLogger.CacheBeforeDataSyncForLog();
        var login = await KaironHelper.SocialLogin(type, cancel);
        if (login is not (LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin)) return false;
        using var turn = cancel.IsCancellationRequested ? null : ScreenLock.Lock(true); // a player who has cancelled isn't kept waiting
        var sync = await MirraneHelper.SyncWithSocialLoginResult(login, type);
        DataSyncLogger.SendLog(sync);
        if (sync == SyncResult.Success) return true;
        KaironHelper.SocialLogout();
        return false;
    }

    void WaitForBrowser(LoginBridge.TYPE type)
    {
        body.Clear();
        body.Card(WaitTop, 516, "SIGN IN");
        body.Picture("img_browser", 160, 385, 320, 224);
        body.Pinwheel(254, 453, 132);
        const string advice = "Your browser has opened.\nSign in there and come back!";
        var text = body.Text(advice, 96, 614, 448, 72, 23);
        body.Button("btnCancel", "CANCEL", 96, 703, 216, 84, 24, Tone.Dusk, _ => GiveUp());
        var bridge = KaironHelper.GetLoginBridge(type)!;
        var again = body.Button("btnAgain", "OPEN AGAIN", 328, 703, 216, 84, 24, Tone.Azure, _ => bridge.Browse());
        if (signingIn.Value != null) Follow().Forget(); // the gallery shows this card without a sign-in

        // Before the browser opens, and after the player has come back from it, the game waits for the services.
        async Task Follow()
        {
            while (!again.IsDestroyed)
            {
                text.Say(bridge.IsInBrowser ? advice : "Loading...");
                again.Interactable = bridge.IsInBrowser;
                await After.Frame();
            }
        }
    }
}
