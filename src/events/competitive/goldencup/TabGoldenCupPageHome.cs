namespace Zephra;

/// <summary>The cup on its island, with the way to the next round. The way to the main levels stays in the lobby.</summary>
public sealed class TabGoldenCupPageHome() : TabMainPageHome(icons)
{
    /// <summary>The day's mission has no place of its own here.</summary>
    static readonly IEnumerable<LobbyIcon> icons = LobbyIcons.All.Where(static line => line.Name != nameof(LevelPageButton))
        .Select(static line => line with { Priority = Math.Max(1, line.Priority) });

    Timer timer = null!;

    /// <summary>The player has been shown that his first trophy has brought him to a table.</summary>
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

    protected override void OnEnabled() => GoldenCupManager.OnUpdateTableInfo += OnUpdateTableInfo;
    protected override void OnDisabled() => GoldenCupManager.OnUpdateTableInfo -= OnUpdateTableInfo;

    /// <summary>The player may have come further on another computer. While he's leaving this page, nothing needs to be shown.</summary>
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
        GoldenCupInvitation.IsResultDue() ? new("RESULTS") : new("ROUND-{0}", GoldenCupManager.GetCurrentRoundIndex() + 1);

    /// <summary>The player sees how a cup has ended before he plays for another one.</summary>
    public override Task<bool> OpenReadyPopupAndPlayAsync() =>
        GoldenCupInvitation.IsResultDue() ? GoldenCupInvitation.ShowResult() : base.OpenReadyPopupAndPlayAsync();

    protected override Task Opening()
    {
        ShowTime();
        return base.Opening();
    }

    /// <summary>After his first round the player sees his table, and goes on to the next one.</summary>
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
