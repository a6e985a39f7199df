using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// A part of the screen that the player operates with pointer or keyboard. Its whole box can be pressed. It shows by itself whether it's
/// hovered, pressed or disabled.
/// </summary>
public abstract class Control : Component, IPressable, ITappable, IFocusable, IFrame
{
    const float PressSeconds = 0.06f, ReleaseSeconds = 0.12f, PressDrop = 3;
    const float RingWidth = 3, RingDistance = 4, RingRadius = 26;

    static readonly SKColorFilter hoverLook = SKColorFilter.CreateLighting(new(0xFFEBEBEB), new(0xFF141414)); // 8 % white on top
    static readonly SKColorFilter pressLook = SKColorFilter.CreateLighting(new(0xFFE6E6E6), new(0xFF000000)); // 10 % darker

    /// <summary>Replaces every colour by a shade of violet: dark colours by a deep one, light colours by a pale one.</summary>
    static readonly SKColorFilter offLook = SKColorFilter.CreateColorMatrix(
    [
        0.19f, 0.38f, 0.08f, 0, 0.17f,
        0.19f, 0.38f, 0.08f, 0, 0.15f,
        0.17f, 0.33f, 0.07f, 0, 0.33f,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>
    /// The ring around the control with the keyboard focus: white, with a dark edge that makes it visible on light backgrounds, too.
    /// </summary>
    static readonly SKPaint ring = Stroke(RingWidth, SKColors.White), ringEdge = Stroke(RingWidth + 3, new(0xFF241660));

    Touch? touch;
    Tween? motion;
    float press;
    bool isHovered, isDown;

    /// <summary>
    /// Whether the player can use the control. If not, clicks on it go to the nearest object around it that can be clicked.
    /// </summary>
    public bool Interactable { get; set; } = true;

    /// <summary>
    /// The smallest width and height of the touch area, in canvas units: fingers need more room than a mouse. The area of a smaller control
    /// reaches beyond its box. 0 is for controls that only the mouse uses.
    /// </summary>
    public float MinTouch { get; set; } = 64;

    /// <summary>Whether the control looks disabled while it can't be used.</summary>
    public bool GreysOut { get; set; } = true;

    /// <summary>The factor for the control's size while it's pressed. 1 turns the animation off.</summary>
    public float PressedScale { get; set; } = 0.95f;

    /// <summary>Whether the control answers clicks and keys now. If not, it ignores them.</summary>
    private protected virtual bool Answers => true;

    /// <summary>Called when the player clicks the control, or presses Enter or Space on it.</summary>
    private protected virtual void Use() { }

    public virtual void OnTap(Touch touch) => Use();

    public virtual bool OnKey(Key key)
    {
        if (key is not (Key.Enter or Key.Space)) return false;
        if (Keyboard.IsRepeating || !Interactable || !Answers) return true;
        press = 1;
        MovePress(0, ReleaseSeconds, Ease.OutBack);
        Use();
        return true;
    }

    public virtual void OnFocused() { }
    public virtual void OnUnfocused() { }

    public virtual void OnPress(Touch touch)
    {
        this.touch = touch;
        touch.MayTap &= Answers;
    }

    public void OnRelease(Touch touch) => this.touch = null;

    public virtual void OnFrame()
    {
        isHovered = Pointer.Over?.IsPartOf(Owner) == true;
        bool isDown = isHovered && touch is { MayTap: true };
        if (isDown == this.isDown) return;
        this.isDown = isDown;
        if (isDown) MovePress(1, PressSeconds, Ease.OutQuad);
        else MovePress(0, ReleaseSeconds, Ease.OutBack);
    }

    void MovePress(float to, float seconds, Ease ease)
    {
        motion?.Kill();
        motion = Tween.Number(press, to, seconds, value => press = value).Ease(ease).On(this);
    }

    protected internal override void OnEnabled() => Owner.Control = this;

    protected internal override void OnDisabled()
    {
        Owner.Control = null;
        Focus.Leave(this);
        motion?.Kill();
        touch = null;
        press = 0;
        isHovered = isDown = false;
    }

    // ---- For the renderer ----

    internal virtual SKColorFilter? Look
    {
        get
        {
            if (!Interactable) return GreysOut ? offLook : null;
            if (isDown) return pressLook;
            return isHovered ? hoverLook : null;
        }
    }

    /// <summary>The matrix that draws a pressed control smaller and lower. The control's position and touch area stay.</summary>
    internal Matrix3x2 Pose
    {
        get
        {
            if (press == 0 || PressedScale == 1) return Matrix3x2.Identity;
            var pose = Matrix3x2.CreateScale(1 - (1 - PressedScale) * press, Owner.Corner + Owner.Size / 2);
            pose.M32 -= PressDrop * press;
            return pose;
        }
    }

    internal bool Covers(Vector2 inBox) => Owner.Holds(inBox, Vector2.Max(default, (new Vector2(MinTouch) - Owner.Size) / 2));

    internal static void DrawRing(SKCanvas canvas, SKRect box)
    {
        box.Inflate(RingDistance + RingWidth / 2, RingDistance + RingWidth / 2);
        float radius = Math.Min(RingRadius, Math.Min(box.Width, box.Height) / 2);
        canvas.DrawRoundRect(box, radius, radius, ringEdge);
        canvas.DrawRoundRect(box, radius, radius, ring);
    }

    static SKPaint Stroke(float width, SKColor color) =>
        new() { Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, IsAntialias = true };
}
