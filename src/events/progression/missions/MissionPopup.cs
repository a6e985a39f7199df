using System.Numerics;

namespace Zephra;

/// <summary>Shows the day's mission, the player's progress in it, and its rubies.</summary>
public sealed partial class MissionPopup : BasePopupHandler
{
    readonly Timer time;
    readonly Label head, title, done;
    readonly Picture picture;
    readonly SceneObject body, mission, tick;
    readonly Bar progress;
    readonly Button btnOk, btnClaim;
    readonly CoinBar coinBar;

    /// <summary>The day whose mission is shown. It stays the same past midnight.</summary>
    int day;

    public MissionPopup()
    {
        body = Look.Popup(this, _ => Answer());
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        head = body.Card(310, 540, "DAILY MISSION", 37);
        body.CloseButton(310, _ => Answer());
        Decoration.SnowOnCard(body, 310);
        time = body.Countdown(184, 383, 272);
        mission = body.Panel("ui_well", 96, 436, 448, 234);
        picture = mission.Picture("icon_mission", 173, 8, 102, 102);
        title = mission.Text("", 16, 108, 416, 44, 27);
        progress = mission.Bar(26, 162, 336, 44, "ui_bar_fill_aqua");
        mission.Picture("icon_ruby", 360, 155, 55, 55);
        mission.Text("", 388, 178, 48, 36, 24, Tone.Ink).SetNumber(RewardCoins);
        done = body.Text("Come back tomorrow for the next mission!", 110, 538, 420, 130, 30);
        tick = body.Picture("ui_ok", 260, 408, 120, 120).Owner;
        btnOk = body.MainButton("btnOk", "OK", 692, _ => Answer());
        btnClaim = body.MainButton("btnClaim", "CLAIM", 692, _ => OnClickClaim().Forget());
        Decoration.SnowOnButton(btnOk);
        Decoration.SnowOnButton(btnClaim);
    }

    /// <summary>Shows today's mission.</summary>
    public static Task Open() => Open<MissionPopup>();

    /// <summary>Shows the mission of a day, also of an earlier one.</summary>
    public static Task Open(int day) => Open<MissionPopup>(Period.DateOf(day));

    /// <summary>Tells the player what a mission is, and shows the first one.</summary>
    public static async Task Explain()
    {
        await MissionTutorialPopup.Open();
        await Open();
    }

    /// <summary>Shows the mission of the day whose date is the parameter. Without a date, shows today's mission.</summary>
    protected override void Fill(object? param)
    {
        day = param is DateTime date ? Period.NumberOf(date) : Period.Day();
        if (day == Period.Day()) ChooseIfDue();
        var stage = GetStage(day);
        bool isShown = stage is Stage.Running or Stage.Reached;
        mission.Active = time.Owner.Active = isShown;
        done.Owner.Active = tick.Active = !isShown;
        btnClaim.Owner.Active = stage == Stage.Reached;
        btnOk.Owner.Active = !btnClaim.Owner.Active;
        body.SetRibbon(head, btnClaim.Owner.Active ? Tone.Gold : Tone.Azure);
        if (!isShown) return;
        var (_, row, target) = Read(day);
        int broken = count.In(day).Value;
        title.Say(new(Table[row].desc, target));
        picture.Name = $"icon_mission_{row}";
        progress.Rate = (float)broken / target;
        progress.Label.Text = $"{Math.Min(broken, target)}/{target}";
        Run(CountDown());
        if (btnClaim.Owner.Active) Beckon(btnClaim.Owner);
    }

    /// <summary>Lets a button grow and shrink to ask for a tap, until its tweens are killed.</summary>
    internal static void Beckon(SceneObject button) => new Sequence()
        .Wait(0.5f).Append(button.ScaleTo(1.1f, 0.5f)).Append(button.ScaleTo(1, 0.3f).Ease(Ease.InQuad)).On(button).Repeat();

    void StopBeckoning()
    {
        Tween.Kill(btnClaim.Owner);
        btnClaim.Owner.Scale = Vector2.One;
    }

    IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var left = Period.DateOf(day).AddDays(1) - ServerTimeManager.Now;
            time.SetTimerText(left > TimeSpan.Zero ? new Phrase("Time left: {0}", Timer.Format(left)) : "Finished!");
            yield return Wait.Seconds(1);
        }
    }

    async Task OnClickClaim()
    {
        if (!CanPress || !Claim(day)) return;
        KzSoundHelper.Play(ButtonSound);
        StopBeckoning();
        await coinBar.DrawCoinWithEffect(btnClaim.Owner.WorldCenter);
        ClosePopup();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        StopBeckoning();
    }
}
