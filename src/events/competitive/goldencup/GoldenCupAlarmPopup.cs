/*
 * Builds the fixed parts of the announcement in the constructor, while Fill adds what depends on
 * the season: the prizes and the time left. Leaving the popup stops the countdown.
 */
namespace Zephra;

/// <summary>Announces a season of the golden cup to a player who may take part.</summary>
public sealed class GoldenCupAlarmPopup : LeagueAlarmPopup
{
    readonly Timer timer;

    public GoldenCupAlarmPopup() : base(LeagueLook.Cup, "img_goldencup_prizes", 300, 602, 448)
    {
        timer = Body.Countdown(241, 367, 158);
        Body.HelpButton(300, _ => Press(GoldenCupHelpPopup.Open));
        Body.Text("Collect trophies and get awesome rewards!", 84, 408, 472, 38, 20);
        var goOn = Body.Button("btnContinue", "CONTINUE", 146, 738, 348, 120, 45, Tone.Gold, _ => Answer());
        goOn.Owner.Get<Picture>()!.Name = "btn_play_gold";
    }

    public static Task Open() => Open<GoldenCupAlarmPopup>();

    protected override void Fill(object? param)
    {
        // Has to come before the flag is set: it logs only while DidShowAlarmPopupThisSeason is
        // false.
        GoldenCupManager.SendLogAlarmPopup();
        GoldenCupManager.DidShowAlarmPopupThisSeason = true;
        // Places count from 0 here; one without a reward, or a missing season, gives 0.
        ShowPrizes(place => GoldenCupManager.RewardList.ElementAtOrDefault(place)?.count ?? 0);
        timer.CountDown(GoldenCupManager.LeagueEndTime, finishText: "FINISHED!");
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }
}
