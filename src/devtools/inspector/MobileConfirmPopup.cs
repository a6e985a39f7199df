/*
 * Shows one modal box at a time and hands its answer to the caller as a task. ShowAlert closes a
 * box that is still open, builds the new one and returns its task. The buttons and Escape all end
 * in Close, which completes the task and destroys the box.
 */
namespace Zephra;

/// <summary>A question or notice to developers, above all their tools.</summary>
public sealed class MobileConfirmPopup : Component, IEscapeListener
{
    const int CanvasOrder = 30_600;
    const float Width = 520, Height = 300, Margin = 24, ButtonTop = 216, ButtonHeight = 60;

    static MobileConfirmPopup? shown;

    /// <summary>
    /// Continuations run asynchronously, so the awaiting code doesn't run inside TrySetResult,
    /// before Close has destroyed the box.
    /// </summary>
    readonly TaskCompletionSource<bool> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);

    MobileConfirmPopup(string title, string message, string positive, string? negative)
    {
        var screen = Canvas.Screen(nameof(MobileConfirmPopup), CanvasOrder, PadLook.Width);
        screen.Add(new TouchArea(PadLook.Height));
        var box = screen.Plate("box", 0, 0, Width, Height, PadLook.Hollow, PadLook.Bright);
        box.Anchors = Anchors.Center;
        box.Offset = default;
        box.PadHead(title, Margin, 20);
        box.PadText(message, Margin, 56, Width - 2 * Margin, 144, lines: 6);
        // Two buttons get (520 - 72) / 2 = 224 each, the second from 272 to 496; a single one gets
        // 472.
        float width = negative == null ? Width - 2 * Margin : (Width - 3 * Margin) / 2;
        box.PadButton(positive, Margin, ButtonTop, width, ButtonHeight, () => Close(true));
        if (negative != null) box.PadButton(negative, 2 * Margin + width, ButtonTop, width, ButtonHeight, () => Close(false));
        screen.Add(this);
    }

    public static bool IsShowing => shown is { IsDestroyed: false };

    /// <summary>
    /// Asks a question. Returns true for the first button, false for the second one and for Escape. Without a second button it's a notice.
    /// </summary>
    public static Task<bool> ShowAlert(string title, string message, string positive, string? negative = null)
    {
        // Whoever awaits the earlier box gets false.
        if (IsShowing) shown!.Close(false);
        shown = new(title, message, positive, negative);
        World.Keep(shown.Owner);
        return shown.answer.Task;
    }

    protected override void OnEnabled() => EscapeButtonHandler.Instance.PushListener(this);

    protected override void OnDisabled()
    {
        EscapeButtonHandler.Instance.Remove(this);
        // Ends the wait if the box goes away unanswered. After Close the task already has its
        // result, and this changes nothing.
        answer.TrySetResult(false);
    }

    public void OnEscape() => Close(false);

    void Close(bool isConfirmed)
    {
        answer.TrySetResult(isConfirmed);
        Owner.Destroy();
    }
}
