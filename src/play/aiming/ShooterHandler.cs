using System.Numerics;

namespace Zephra;

/// <summary>The paper dart at the launch point, which shows the direction of the shot, and a second one for the mirrored volley.</summary>
public sealed class ShooterHandler : Component, IFrame
{
    /// <summary>The recoil of the dart when a ball leaves: its length in world units, and its duration.</summary>
    const float KickLength = 0.06f, KickSeconds = 0.1f;

    const float GlideSeconds = 0.15f;

    float kick;

    public required SceneObject imgShooter { get; init; }
    public required SceneObject imgDoubleShooter { get; init; }

    /// <summary>Moves the dart to the next launch point.</summary>
    public void Init(Vector2 launchPoint)
    {
        imgDoubleShooter.Active = false;
        if (!imgShooter.Active) Place(imgShooter, launchPoint, 0);
        imgShooter.MoveInWorldTo(launchPoint, GlideSeconds);
        imgShooter.TurnTo(0, GlideSeconds);
    }

    public void Show(Vector2 launchPoint, Vector2 direction)
    {
        float angle = (float)((Vec)direction).Degrees - 90;
        Place(imgShooter, launchPoint, angle);
        if (GameManager.Instance.doubleBallHandler.IsUse) Place(imgDoubleShooter, launchPoint, -angle);
    }

    static void Place(SceneObject shooter, Vector2 launchPoint, float angle)
    {
        shooter.Active = true;
        shooter.WorldPosition = launchPoint;
        shooter.Rotation = angle;
    }

    public void Kick() => kick = 1;

    public void OnFrame()
    {
        if (kick == 0) return;
        kick = Math.Max(0, kick - Clock.GameDelta / KickSeconds);
        PushBack(imgShooter);
        PushBack(imgDoubleShooter);
    }

    void PushBack(SceneObject shooter) => shooter.DrawnAside = (Vector2)Vec.Unit(shooter.Rotation - 90) * KickLength * kick;

    public void Reset() => imgShooter.Rotation = imgDoubleShooter.Rotation = 0;
    public void Hide() => imgShooter.Active = imgDoubleShooter.Active = false;
    public Vector2 GetShooterPosition() => imgShooter.WorldPosition;
}
