/*
 * Flies a rocket from the board's centre to a target, then swaps it for a burst of scraps. Build
 * assembles the object once, and Play restarts it, so Play puts back what the last flight changed.
 * The tween that Play returns ends at the explosion, after 0.6 seconds, while the scraps are still
 * flying.
 */
using System.Numerics;

namespace Zephra;

/// <summary>A rocket that flies from the centre of the board to a block and explodes there.</summary>
public sealed class RocketGetEffect : Component
{
    readonly SceneObject bullet = new("rocket", 48, 72) { new Picture("obj_rocket") { TakesPointer = false } };
    readonly Particles particle = new("fx_shard")
    {
        PlaysWhenShown = false, Burst = 16, Colors = [Tone.Lemon.Base, Tone.Vermilion.Base, Tone.Vermilion.Light, Tone.Paper.Light],
        Life = (0.3f, 0.5f), Speed = (120, 420), Drag = 3, Gravity = 500, Spin = (-540, 540), Tumble = (180, 540), Scale = (0.6f, 1.2f),
    };

    Tween? flight;

    public static SceneObject Build()
    {
        var effect = new RocketGetEffect();
        var made = new SceneObject("RocketGetEffect") { effect.bullet, effect.particle, effect };
        made.Scale = new(1 / Canvas.PerUnit);
        return made;
    }

    public Tween Play(Vector2 target)
    {
        Owner.WorldPosition = default;
        bullet.Active = true;
        bullet.Scale = Vector2.One;
        // The picture points up at rotation 0, so a target straight above, at 90 degrees, needs no
        // turn.
        bullet.Rotation = (float)((Vec)target).Degrees - 90;
        KzSoundHelper.PlayOnce("rocket");
        return flight = new Sequence()
            .Insert(0, bullet.ScaleTo(1.1f, 0.2f))
            .Insert(0.1f, bullet.ScaleTo(0.7f, 0.4f))
            .Insert(0, Owner.MoveInWorldTo(target, 0.6f).Ease(Ease.InCubic))
            .Then(() =>
            {
                // Only the rocket is hidden, because the particles belong to the same owner and
                // must still be seen.
                bullet.Active = false;
                particle.Play();
            });
    }

    protected override void OnDisabled() => flight?.Kill();
}
