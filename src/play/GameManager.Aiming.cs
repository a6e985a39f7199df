using System.Numerics;

namespace Zephra;

/// <summary>Aiming, on the board or with the slider.</summary>
public sealed partial class GameManager
{
    /// <summary>The smallest angle between the ground and a shot, in degrees.</summary>
    public const float MinAim = 5;

    bool isAiming;

    /// <summary>The press with which the player has aimed last.</summary>
    Touch? aimingTouch;

    /// <summary>
    /// Aims while the pointer is held over the board, and shoots when it's released there. The press may have begun anywhere except on a
    /// button.
    /// </summary>
    public void OnFrame()
    {
        bool wasAiming = isAiming;
        isAiming = MayShoot && IsHeldOverBoard && !joystickHandler.IsUse && !CheatPadManager.IsActive;
        if (!isAiming)
        {
            if (wasAiming) StopAiming();
            return;
        }
        aimingTouch = Pointer.LastTouch;
        if (!Pointer.WasReleased) Aim(GetDirection(Pointer.Position));
        else if (!MayRelease) StopAiming();
        else ShootBall(Pointer.LastTouch!.Position); // the pointer may have moved since its release
    }

    /// <summary>
    /// Whether the pointer is held over the board. Once the player has aimed with this press, the pointer may also be beside the board,
    /// where a wide window has much room.
    /// </summary>
    bool IsHeldOverBoard => Pointer.IsDown && Pointer.LastTouch is { } touch && touch.Target?.GetUpwards<ITappable>() == null
        && Pointer.ObjectAt(touch == aimingTouch ? touch.Position with { X = 0 } : touch.Position) == touchArea;

    /// <summary>
    /// Whether the player shoots by releasing the pointer now. The second click of a double click was meant for the button that was there
    /// before.
    /// </summary>
    public bool MayRelease => Pointer.LastTouch is { IsDragged: true } || !Pointer.IsDoubleClick;

    /// <summary>Whether the player may shoot. Gifts and explanations at the start of a turn come first.</summary>
    public bool MayShoot => state == STATE.CAN_INPUT && !TurnLock;

    public bool IsAiming => isAiming || joystickHandler.IsUse;

    /// <summary>Shows where the balls would fly.</summary>
    public void Aim(Vector2 direction)
    {
        DisableLockTexts();
        shooterHandler.Show(endPoint, direction);
        ShowGuide(direction);
    }

    void ShowGuide(Vector2 direction)
    {
        guideLine.Release();
        guideLine.UpdateGuideLine(endPoint, direction);
        if (doubleBallHandler.IsUse) guideLine.UpdateGuideLine(endPoint, direction with { X = -direction.X });
    }

    public void StopAiming()
    {
        guideLine.Release();
        if (state != STATE.MOVE_BALL) shooterHandler.Reset();
    }

    /// <summary>
    /// Returns the direction from the launch point to a position. It's never closer to the ground than <see cref="MinAim"/>.
    /// </summary>
    public Vector2 GetDirection(Vector2 target)
    {
        var way = target - endPoint;
        float angle = (float)((Vec)way).Degrees;
        if (way.Y <= 0) angle = way.X < 0 ? 180 : way.X > 0 ? 0 : 90;
        return Direction(angle);
    }

    static Vector2 Direction(float degrees) => (Vector2)Vec.Unit(Math.Clamp(degrees, MinAim, 180 - MinAim));

    /// <summary>Called when the slider is pressed: from now on the slider aims, not the pointer on the board.</summary>
    public void JoystickDown() => isAiming = false;

    /// <summary>Ends the aiming with the slider without a shot.</summary>
    public void JoystickExit() => StopAiming();

    public void MoveAsJoystick(float degrees)
    {
        if (MayShoot) Aim(Direction(degrees));
    }

    public void MoveAsJoystickUp(float degrees)
    {
        if (MayShoot) Shoot(Direction(degrees));
    }
}
