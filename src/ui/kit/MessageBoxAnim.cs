using System.Numerics;

namespace Zephra;

/// <summary>A toast: a short message in the middle of the screen, which can't be pressed and fades by itself.</summary>
public sealed class MessageBoxAnim : Recycler
{
    const string TemplateName = "Trovan_MessageBoxAnim";

    /// <summary>The sorting order of the message: above all popups.</summary>
    const int CanvasOrder = 20_000;

    const float PopSeconds = 0.2f;
    const float MaxTextWidth = 508;
    static readonly TextStyle textStyle = new(24) { Outline = new(0xFF1A1048), LineHeight = 34 / 24f };

    static MessageBoxAnim? last;

    readonly Label messageText = new("", textStyle);
    readonly Fade fade = new() { TakesPointer = false };
    readonly SceneObject box;
    Tween? sequence;

    static MessageBoxAnim() => Templates.Add(TemplateName, () => new MessageBoxAnim().Owner);

    MessageBoxAnim()
    {
        box = new SceneObject("box")
        {
            new Picture("ui_toast"),
            new Row { FitWidth = true, FitHeight = true, Padding = new(38, 25, 38, 33) },
            new SceneObject("text") { messageText, new FitText(MaxTextWidth) },
        };
        var screen = Canvas.Screen(TemplateName, CanvasOrder);
        screen.Add(this);
        screen.Add(fade);
        screen.Add(box);
    }

    /// <summary>
    /// Shows the message for a number of milliseconds, `y` units above the middle. With `killPrev`, the last message disappears at once.
    /// </summary>
    public static void Show(Phrase message, int durationMilliseconds = 2500, float y = 0, bool killPrev = true)
    {
        if (killPrev) Kill();
        last = Pool.GetItem<MessageBoxAnim>(TemplateName);
        last.Play(message, durationMilliseconds / 1000f, y);
    }

    /// <summary>Removes the current message.</summary>
    public static void Kill()
    {
        if (last is { State: RECYCLE_STATE.OCCUPIED }) Pool.AbandonImmediate(last.Owner);
    }

    void Play(Phrase message, float duration, float y)
    {
        messageText.Say(message);
        box.Offset = new(0, y);
        box.Scale = Vector2.One;
        fade.Alpha = 0;
        sequence = new Sequence()
            .Append(box.PunchScale(0.05f, PopSeconds, 1 / PopSeconds)).Join(fade.AlphaTo(1, PopSeconds))
            .Wait(duration)
            .Append(box.PunchScale(0.1f, PopSeconds, 1 / PopSeconds)).Join(fade.AlphaTo(0, PopSeconds))
            .Then(() => Pool.AbandonImmediate(Owner));
    }

    public override void Release()
    {
        sequence?.Kill();
        base.Release();
    }
}
