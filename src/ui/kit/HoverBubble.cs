namespace QarthPlatform.Trovan.Kit;

/// <summary>
/// A bubble with buttons for an object that was tapped. It disappears when the player taps anything else. It also disappears after a while,
/// but not while the mouse rests on it.
/// </summary>
public sealed class HoverBubble(SceneObject on)
{
    /// <summary>The gap between the tapped object and the bubble, in canvas units.</summary>
    const float Gap = 18;

    /// <summary>The length of the bubble's tail, in canvas units.</summary>
    const float Tail = 10;

    /// <summary>The smallest distance between the bubble and the sides of the screen, in canvas units.</summary>
    const float Margin = 14;

    const float PopSeconds = 0.2f, RestSeconds = 2;

    SceneObject? bubble, box;
    Tween? sequence;

    /// <summary>Shows the bubble above the tapped object, without covering it.</summary>
    public void Show(SceneObject place, float width, float height, Action<SceneObject> fill)
    {
        Remove();
        int order = on.GetUpwards<Canvas>()!.Order + 100;
        var screen = bubble = Canvas.Screen(nameof(HoverBubble), order);
        screen.SetParent(on, keepWorldPlace: true);
        screen.Add(new ClosesOnEscape(Hide));
        UIBlocker.Setup(screen, Hide, order - 1);
        var middle = screen.FromWorld(place.WorldCenter);
        float towardsX = Canvas.Width / 2 + middle.X, x = Math.Clamp(towardsX - width / 2, Margin, Canvas.Width - Margin - width);
        float y = Canvas.Height / 2 - middle.Y - place.Height / 2 - height - Gap;
        box = screen.Bubble(x, y, width, height, towardsX, y + height + Tail);
        fill(box);
        var fade = FadeEffect.FadeOf(box);
        fade.Alpha = 0;
        sequence = new Sequence().Append(box.PunchScale(0.05f, PopSeconds, 1 / PopSeconds)).Join(fade.AlphaTo(1, PopSeconds))
            .Wait(RestSeconds).Then(Leave);
    }

    void Leave()
    {
        if (Pointer.Over?.IsPartOf(box!) == true) sequence = new Sequence().Wait(RestSeconds).Then(Leave);
        else Hide();
    }

    public void Hide()
    {
        if (bubble is not { IsDestroyed: false } leaving) return;
        bubble = null;
        sequence?.Kill();
        leaving.Get<ClosesOnEscape>()!.Enabled = false;
        UIBlocker.Hide(leaving);
        var fade = FadeEffect.FadeOf(leaving);
        fade.TakesPointer = false;
        new Sequence().Append(box!.PunchScale(0.1f, PopSeconds, 1 / PopSeconds)).Join(fade.AlphaTo(0, PopSeconds)).Then(leaving.Destroy);
    }

    /// <summary>Removes the bubble without an animation, to make room for the next one.</summary>
    void Remove()
    {
        sequence?.Kill();
        if (bubble is { IsDestroyed: false }) bubble.Destroy();
        bubble = null;
    }
}
