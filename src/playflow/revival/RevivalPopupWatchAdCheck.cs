using SkiaSharp;

namespace Zephra;

/// <summary>
/// Shows whether the player has watched a video. For each video, the blocks move up by one more row when the game goes on.
/// </summary>
sealed class RevivalPopupWatchAdCheck : Component
{
    const float Width = 104, Height = 118;

    /// <summary>The pause before the animation: the player first has to see that the video is over.</summary>
    const float FirstPauseSeconds = 0.5f;

    readonly SceneObject lift, shining, check;
    readonly Picture liftFilter;

    public RevivalPopupWatchAdCheck(SceneObject parent, float x, float y)
    {
        var place = parent.Put(new("watch") { this }, x, y, Width, Height);
        shining = place.Picture("fx_glow", -28, -21, 160, 160).Owner;
        lift = place.Panel("btn_item_on", 0, 0, Width, Height);
        var count = lift.Text("", 8, 14, 88, 76, 45, Tone.Gold);
        count.Text = "+1";
        count.Color = Tone.Gold.Base;
        check = lift.Picture("ui_ok", 60, 76, 52, 52).Owner;
        liftFilter = lift.Picture("btn_item_on", 0, 0, Width, Height);
    }

    void Begin(byte filter, float scale, bool isShining, bool isChecked)
    {
        Tween.Kill(this);
        liftFilter.Color = SKColors.Black.WithAlpha(filter);
        lift.Scale = new(scale);
        check.Scale = new(1);
        shining.Active = isShining;
        check.Active = isChecked;
    }

    public void SetNotChecked() => Begin(filter: 102, scale: 1, isShining: false, isChecked: false);

    public void SetAlreadyChecked() => Begin(filter: 0, scale: 1, isShining: false, isChecked: true);

    /// <summary>Lets the picture grow, to invite the player to watch the next video.</summary>
    public void SetNextCheck()
    {
        SetNotChecked();
        new Sequence().Wait(FirstPauseSeconds + 0.28f)
            .Append(lift.ScaleTo(1.2f, 0.336f).Ease(Ease.InOutSine))
            .Append(lift.ScaleTo(1.1f, 0.224f).Ease(Ease.InOutSine)).Join(liftFilter.AlphaTo(0, 0.224f).Ease(Ease.InOutSine))
            .Do(() => shining.Active = true)
            .Append(lift.ScaleTo(1.14f, 0.14f).Ease(Ease.InOutSine))
            .Id(this);
    }

    /// <summary>Lets the picture shrink back to its size, and get its check mark.</summary>
    public void SetCheckingNow()
    {
        Begin(filter: 0, scale: 1.2f, isShining: true, isChecked: true);
        check.Scale = default;
        new Sequence().Wait(FirstPauseSeconds)
            .Append(lift.ScaleTo(0.995f, 0.42f).Ease(Ease.InOutSine))
            .Do(() => shining.Active = false)
            .Append(lift.ScaleTo(1, 0.28f).Ease(Ease.InOutSine)).Join(check.ScaleTo(1, 0.28f).Ease(Ease.InOutSine))
            .Id(this);
    }
}
