namespace Zephra;

/// <summary>
/// The home tab of the cup's page: the cup on its island, and the button for the next round. The main levels are only played from the
/// lobby.
/// </summary>
public sealed class TabGoldenCupPageHome() : TabMainPageHome(icons)
{
    /// <summary>
    /// The lobby's icons without the map of the main levels. Icons with a fixed place in the lobby (priority 0) are arranged with the
    /// others here.
    /// </summary>
    static readonly IEnumerable<LobbyIcon> icons = LobbyIcons.All.Where(line => line != LobbyIcons.Map)
        .Select(line => line with { Priority = Math.Max(1, line.Priority) });

    Timer timer = null!;

    /// <summary>Whether the player has been shown the table that they joined with their first trophy.</summary>
    bool watchOnce;

    public override Sky Sky => Sky.GoldenCup;

    protected override float PlayTop => 833;

    protected override void BuildScene()
    {
        Celebration.Rays(Owner, 320, 470, 896);
        Owner.Picture("fx_glow", 51, 181, 538, 538);
        Owner.Picture("img_cloud", 21, 641, 194, 97);
        Owner.Picture("img_cloud", 450, 597, 173, 86);
        Arrive(Owner.Kite(148, 295, 40, -16), -61, -190);
        Arrive(Owner.Kite(460, 288, 32, 12), 63, -115);
        Owner.Picture("img_goldencup_island", 124, 582, 391, 248);
        Arrive(Owner.Picture("img_goldencup_big", 155, 333, 330, 319).Owner, 0, 30);
        Owner.Picture("img_cloud", 84, 771, 259, 130);
        Owner.Picture("img_cloud", 332, 792, 216, 108).Owner.Scale = new(-1, 1);
        var title = Owner.Put(new("title"), 122, 116, 396, 88);
        title.Picture("ui_ribbon_gold", 0, 0, 396, 88);
        title.Text("GOLDEN CUP", 58, 8, 280, 50, 35, Tone.Gold);
        timer = Owner.Countdown(241, 201, 158);
        Arrive(title, 0, 38);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        GoldenCupManager.OnUpdateTableInfo += OnUpdateTableInfo;
    }

    protected override void OnDisabled() => GoldenCupManager.OnUpdateTableInfo -= OnUpdateTableInfo;

    /// <summary>Shows the progress that the player has made on another computer, unless they're just leaving this page.</summary>
    void OnUpdateTableInfo()
    {
        if (IsInView) Refresh();
    }

    public override void Refresh()
    {
        base.Refresh();
        ShowTime();
    }

    protected override Phrase GetCaption(LevelData level) =>
        GoldenCupManager.IsFinished ? new("RESULTS") : new("ROUND-{0}", GoldenCupManager.GetCurrentRoundIndex() + 1);

    /// <summary>Offers the next round. If the player still has to see how a cup has ended, shows that instead.</summary>
    public override async Task<bool> OpenReadyPopupAndPlayAsync()
    {
        if (GoldenCupManager.IsFinished) return await GoldenCupInvitation.ShowTable();
        // Another season has begun while this page was open, and couldn't be loaded yet.
        if (!GoldenCupManager.IsWelcome)
            using (ScreenLock.Lock(true)) await GoldenCupManager.CheckTableInfo();
        return await base.OpenReadyPopupAndPlayAsync();
    }

    protected override Task Opening()
    {
        ShowTime();
        return base.Opening();
    }

    /// <summary>Shows the player's table after the first round, and then offers the next one.</summary>
    protected internal override async Task<bool> ShowReason(string reason)
    {
        if (reason != WayOn.FirstTrophy) return await base.ShowReason(reason);
        if (watchOnce) return false;
        watchOnce = true;
        return await GoldenCupInvitation.ShowTable() || await OpenReadyPopupAndPlayAsync();
    }

    protected internal override async Task<bool> CanGoldenCupStartPopupFlowAndCheckLeavePage() =>
        GoldenCupManager.CanShowAlarmPopup && await GoldenCupInvitation.InviteToPlay(this);

    void ShowTime() => timer.CountDown(GoldenCupManager.GetRemainTime, Refresh, "FINISHED!");
}
