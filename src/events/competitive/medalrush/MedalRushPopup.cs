namespace Zephra;

/// <summary>Shows the medal that the player's streak has reached, and the gifts that each medal brings.</summary>
public sealed class MedalRushPopup : BasePopupHandler
{
    const float CardTop = 258, BarTop = 452, BarHeight = 305, BarInset = 5, MoveSeconds = 0.5f;

    /// <summary>How full the bar is with no medal, bronze, silver and gold, from 0 to 1.</summary>
    static readonly float[] rates = [0, 0.2f, 0.55f, 1];

    /// <summary>Where the point on the bar is with no medal, bronze, silver and gold, in canvas units above the bar's middle.</summary>
    static readonly float[] heights = [-129.8f, -89.1f, 17.6f, 122];

    readonly Celebration celebration;
    readonly SceneObject progress, progressPoint;
    readonly MedalGifts[] lights;
    readonly Timer timer;
    bool isWon;

    public MedalRushPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        Celebration.Rays(body, 320, 150, 820);
        celebration = new(body, 320, 150, 1075);
        body.Picture("icon_medalrush", 229, 49, 182, 182);
        body.Card(CardTop, 682, "MEDAL RUSH", tone: Tone.Gold);
        body.CloseButton(CardTop, _ => Answer());
        timer = body.Countdown(241, 323, 158);
        body.Text("Clear levels in a row and start\nthe next one with gifts!", 92, 366, 456, 64, 22);
        lights = [.. Enumerable.Range(0, Medal.Count).Select(i => new MedalGifts(body, 168, 649 - 105.5f * i, 376, 96))];
        var track = body.Panel("ui_gauge_track", 98, BarTop, 44, BarHeight);
        progress = track.Picture("ui_gauge_fill", BarInset, 0, 34, 0).Owner;
        progress.Anchors = Anchors.BottomCenter;
        progress.Pivot = new(0.5f, 0);
        progress.Offset = new(0, BarInset);
        progressPoint = track.Picture("img_medalrush_point", -12, 0, 68, 68).Owner;
        progressPoint.Anchors = Anchors.Center;
        body.MainButton("btnOk", "OK", 780, _ => Answer());
    }

    /// <summary>Opens the popup. With `isWon`, it celebrates the medal that the player has just earned.</summary>
    public static Task Open(bool isWon = false) => Open<MedalRushPopup>(isWon ? "animation" : null);

    protected override void Fill(object? param)
    {
        isWon = param != null;
        MedalRushManager.Update();
        celebration.Show(isWon);
        timer.CountDown(MedalRushManager.GetEventEndDate(), () => UpdateMedalReward(0));
        UpdateMedalReward(MedalRushManager.MedalRushCount - (isWon ? 1 : 0));
    }

    public override void OnDidEnter(object? param)
    {
        if (isWon && MedalRushManager.MedalRushCount > 0) AnimationProgress();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }

    void UpdateMedalReward(int count)
    {
        count = Math.Clamp(count, 0, Medal.Count);
        SetRate(rates[count]);
        progressPoint.Active = count > 0;
        progressPoint.Offset = new(0, heights[count]);
        for (int i = 0; i < Medal.Count; i++) lights[i].Show(i + 1, isLit: i + 1 == count, isPale: i >= count);
    }

    void SetRate(float rate)
    {
        progress.Active = rate > 0;
        progress.Height = (BarHeight - 2 * BarInset) * rate;
    }

    void AnimationProgress()
    {
        int count = Math.Min(MedalRushManager.MedalRushCount, Medal.Count);
        foreach (var light in lights) light.Light(false);
        Tween.Number(rates[count - 1], rates[count], MoveSeconds, SetRate).On(this);
        progressPoint.Active = true;
        progressPoint.OffsetYTo(heights[count], MoveSeconds).Then(() => lights[count - 1].Show(count, isLit: true));
        MedalRushManager.CheckShowPopup++;
    }
}
