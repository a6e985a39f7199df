using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A sign that comes down over a level's result: today's mission is complete, and a tap leads to its reward.</summary>
public sealed class MissionOverlay : OverlayHandler
{
    const float SlideSeconds = 0.5f, CordLength = 650;

    static readonly Vector2 up = new(0, Canvas.Height);

    readonly SceneObject rtransPivot, button;
    readonly Vector2 place;

    /// <summary>The day of the completed mission. Its reward can still be claimed after midnight.</summary>
    int day;

    public MissionOverlay()
    {
        var screen = Canvas.Screen(nameof(MissionOverlay), 0);
        rtransPivot = screen.Put(new("pivot"), 0, 0, Canvas.Width, Canvas.Height);
        place = rtransPivot.Offset;
        rtransPivot.Picture("fx_glow", -1, -139, 410, 410).Color = SKColors.White.WithAlpha(90);
        button = rtransPivot.PictureButton("btnMission", "ui_sign", 24, 28, 360, 84, _ => OnClickMission().Forget()).Owner;
        foreach (float x in (float[])[106, 250]) button.Picture("ui_sign_cord", x, 20 - CordLength, 24, CordLength);
        button.Picture("icon_mission", 8, 4, 67, 67);
        button.Picture("ui_ok", 49, 45, 30, 30);
        button.Text("Mission complete!", 84, 16, 212, 48, 21.5f, align: 0).Color = Tone.Gold.Deep;
        button.Picture("icon_mission_claim", 300, 11, 50, 50);
        screen.Add(this);
    }

    /// <summary>Shows the sign if there's a reward to claim. Returns whether there is.</summary>
    public static bool ShowIfDue()
    {
        bool isDue = MissionPopup.GetStage() == MissionPopup.Stage.Reached;
        if (isDue) OverlayManager.Show(nameof(MissionOverlay));
        return isDue;
    }

    /// <summary>Hides the sign, when the result closes or the reward has been claimed.</summary>
    public static void Hide() => OverlayManager.Close(nameof(MissionOverlay));

    /// <summary>Puts the sign in front of the result. Popups that open later cover it.</summary>
    public override void OnWillEnter(object? param)
    {
        day = Period.Day();
        KzSoundHelper.Play("minipopup");
        Get<Canvas>()!.Order = PopupManager.CurrentPopup?.GetSortingOrder() ?? 0;
        rtransPivot.Offset = place + up;
    }

    public override void OnDidEnter(object? param) => AnimationIn();

    public override void OnWillLeave() => StopButtonAni();

    void AnimationIn() => rtransPivot.OffsetTo(place, SlideSeconds).Then(SetButtonAni);
    void AnimationOut() => rtransPivot.OffsetTo(place + up, SlideSeconds);

    void SetButtonAni() => MissionPopup.Beckon(button);

    void StopButtonAni()
    {
        Tween.Kill(rtransPivot);
        Tween.Kill(button);
        button.Scale = Vector2.One;
    }

    async Task OnClickMission()
    {
        KzSoundHelper.Play("btn");
        StopButtonAni();
        AnimationOut();
        await MissionPopup.Open(day);
        if (MissionPopup.GetStage(day) == MissionPopup.Stage.Claimed) Hide();
    }
}
