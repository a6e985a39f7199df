using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// The slider under the board, another way to aim and shoot. Releasing the pointer on the slider shoots, releasing it elsewhere doesn't.
/// The arrow keys move the slider, too, and Enter shoots.
/// </summary>
public sealed class JoystickHandler : Component, IPressable, IHoverable, IFrame
{
    /// <summary>
    /// Up to this distance from the slider, in canvas units, the pointer counts as on it. The first value is for a press, the second one
    /// for a slider that is held already.
    /// </summary>
    const float Reach = 8, ReachInUse = 60;

    /// <summary>
    /// The height of the touch area, in canvas units. It's hardly higher than the handle: a press on the dart above the slider aims on the
    /// board.
    /// </summary>
    const float Height = 48;

    /// <summary>The number of steps for the arrow keys: about a degree each.</summary>
    const int KeySteps = 170;

    /// <summary>The distance by which buttons slide down, out of the screen, while they can't be used. In canvas units.</summary>
    const float Away = 1000;
    const float SlideSeconds = 0.5f;

    readonly SceneObject items, flight;
    readonly float itemsPlace;
    readonly Picture handleImage = new("ui_knob") { TakesPointer = false };
    readonly TouchArea touchArea = new(Reach);
    readonly Slider slider;
    bool isClickSlider, isKeyed;

    public JoystickHandler(SceneObject hud, SceneObject items, SceneObject flight)
    {
        (this.items, this.flight, itemsPlace) = (items, flight, items.Offset.Y);
        var handle = new SceneObject("handle", 45, 45) { handleImage };
        slider = new(handle)
        {
            Max = 180 - GameManager.MinAim, Min = GameManager.MinAim, GreysOut = false, MinTouch = Height, Changed = _ => Aim(),
            KeySteps = KeySteps, Chosen = () => Game.MoveAsJoystickUp(Angle),
        };
        var track = hud.Panel("ui_bar_track", 96, 989, 448, 16);
        track.Name = "joystick";
        track.Add(touchArea);
        track.Add(slider);
        track.Add(this);
        track.Add(handle);
        Reset();
        flight.Offset -= new Vector2(0, Away);
    }

    static GameManager Game => GameManager.Instance;

    /// <summary>Whether the slider is held, even if the pointer has left it.</summary>
    public bool IsUse { get; private set; }

    /// <summary>The direction of the shot in degrees, counter-clockwise from the right.</summary>
    float Angle => 180 - slider.Value;

    public void Init()
    {
        isClickSlider = IsUse = false;
        SetJoystick(GameManager.STATE.CAN_INPUT);
    }

    public void SetJoystick(GameManager.STATE state)
    {
        bool canAim = state == GameManager.STATE.CAN_INPUT, isFlight = state == GameManager.STATE.MOVE_BALL;
        handleImage.Color = canAim ? SKColors.White : new(0xFF808080);
        slider.Interactable = touchArea.Enabled = FadeEffect.FadeOf(items).TakesPointer = canAim;
        Slide(items, !isFlight);
        Slide(flight, isFlight);
    }

    void Slide(SceneObject buttons, bool isIn) => buttons.OffsetYTo(isIn ? itemsPlace : itemsPlace - Away, SlideSeconds);

    public void Reset() => slider.Value = (slider.Min + slider.Max) / 2;

    void Aim()
    {
        isKeyed = Focus.Current == slider;
        if (isClickSlider || isKeyed) Game.MoveAsJoystick(Angle);
    }

    /// <summary>Ends the aiming with the keys when the slider has lost the focus.</summary>
    public void OnFrame()
    {
        if (!isKeyed || Focus.Current == slider) return;
        isKeyed = false;
        if (!Game.IsAiming) Game.JoystickExit();
    }

    public void OnPress(Touch touch)
    {
        if (!slider.Interactable) return;
        touch.MayTap &= Game.MayRelease; // else the next click would count as a double click, too, and wouldn't shoot either
        isClickSlider = IsUse = true;
        touchArea.Margin = ReachInUse;
        Game.JoystickDown();
        Aim();
    }

    public void OnExit()
    {
        if (!IsUse) return;
        isClickSlider = false;
        Game.JoystickExit();
    }

    public void OnEnter()
    {
        if (!IsUse) return;
        isClickSlider = true;
        Aim();
    }

    public void OnRelease(Touch touch)
    {
        if (!IsUse) return;
        // If the window is minimised while the slider is held, the press ends without a release, and nothing is shot.
        bool isShot = isClickSlider && Pointer.WasReleased && Game.MayRelease;
        isClickSlider = IsUse = false;
        touchArea.Margin = Reach;
        if (isShot) Game.MoveAsJoystickUp(Angle);
        else
        {
            Game.JoystickExit();
            Reset();
        }
    }
}
