namespace Zephra;

/// <summary>Leads to the golden cup. Shows the time until the cup ends, and the player's place at the table.</summary>
public sealed class IconGoldenCup : BaseIcon
{
    readonly Label textRank;

    public IconGoldenCup() : base("icon_goldencup") => textRank = RankTag.Add(Owner);

    public override bool CanActive() => GoldenCupManager.IsWelcome;

    /// <summary>Leads from the lobby to the cup's page, and on that page to the table or to the first round.</summary>
    public override Task OnClick()
    {
        if (PageManager.CurrentPage is GoldenCupPage)
            return GoldenCupManager.IsParticipant ? GoldenCupInvitation.ShowTable()
                : GoldenCupInvitation.InviteToPlay(World.Find<TabGoldenCupPageHome>()!);
        PageManager.Change(nameof(GoldenCupPage));
        return Task.CompletedTask;
    }

    protected override string Caption =>
        GoldenCupManager.IsFinished ? $"{new Phrase("FINISHED!")}" : Countdown(GoldenCupManager.GetRemainTime());

    public override void Refresh()
    {
        base.Refresh();
        RankTag.Show(textRank, GoldenCupManager.MyRank);
    }
}
