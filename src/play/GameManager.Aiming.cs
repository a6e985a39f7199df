using System.Numerics;

namespace Zephra;

/// <summary>Aiming, on the board or with the slider.</summary>
public sealed partial class GameManager
{
    /// <summary>Degrees above the ground, on both sides.</summary>
    public const float LowestAim = 5;

    bool isAiming;

    /// <summary>
    /// Held over the board the pointer aims, and let go there it shoots, wherever it was pressed but on a button. Who clicks there to come
    /// back to the window has shown no aim yet.
    /// </summary>
    public void OnFrame()
    {
        bool wasAiming = isAiming;
        isAiming = MayShoot && IsHeldOverBoard && !joystickHandler.IsUse && !CheatPadManager.IsActive;
        if (!isAiming)
        {
            if (wasAiming) StopAiming();
        }
        else if (!Pointer.WasReleased) Aim(GetDirection(Pointer.Position));
        else if (Pointer.LastTouch is { IsDragged: false } click && (click.IsComingBack || ClickSeries.IsForButton)) StopAiming();
        else ShootBall(Pointer.LastTouch!.Position); // the pointer may have gone on since
    }

    bool IsHeldOverBoard => Pointer.IsDown && Pointer.LastTouch is { } touch && Pointer.ObjectAt(touch.Position) == touchArea
        && touch.Target?.GetUpwards<ITappable>() == null;

    /// <summary>Gifts and explanations hold the turn until the player has had them all.</summary>
    public bool MayShoot => state == STATE.CAN_INPUT && !TurnLock;

    public bool IsAiming => isAiming || joystickHandler.IsUse;

    /// <summary>Shows where a shot would go.</summary>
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

    /// <summary>From the launch point towards a place, never flatter than a few degrees.</summary>
    public Vector2 GetDirection(Vector2 target)
    {
        var way = target - endPoint;
        float angle = (float)((Vec)way).Degrees;
        if (way.Y <= 0) angle = way.X < 0 ? 180 : way.X > 0 ? 0 : 90;
        return Direction(angle);
    }

    static Vector2 Direction(float degrees) => (Vector2)Vec.Unit(Math.Clamp(degrees, LowestAim, 180 - LowestAim));

    /// <summary>The slider is held: the board isn't aimed on meanwhile.</summary>
    public void JoystickDown() => isAiming = false;

    /// <summary>The hand has left the slider.</summary>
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
