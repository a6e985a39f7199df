using System.Numerics;

namespace Zephra;

/// <summary>A ruby that flies to a counter, above pages and popups.</summary>
public sealed class RubyItem : Component
{
    const float FlightSeconds = 0.5f;

    public static SceneObject Build()
    {
        var coin = new Picture("reward_gem_flying") { TakesPointer = false };
        return new("RubyItem") { new Canvas(20_000), new SceneObject("coin", 0.5f, 0.5f) { coin }, new RubyItem() };
    }

    /// <summary>Floats up from a position, turns around its vertical axis, and fades by half.</summary>
    public async Task MoveUp(Vector2 place)
    {
        const float rise = 0.3f, scale = 0.8f, turnSeconds = 0.25f, restSeconds = 0.5f;
        var picture = Owner.Find("coin")!.Get<Picture>()!;
        Owner.Position = place;
        _ = picture.AlphaTo(0.5f, FlightSeconds);
        _ = Tween.Number(0, MathF.PI, turnSeconds, angle => Owner.Scale = new(scale * MathF.Cos(angle), scale)).On(Owner).Repeat(2);
        await Owner.MoveTo(place + new Vector2(0, rise), FlightSeconds);
        await After.Seconds(restSeconds);
        picture.Color = SkiaSharp.SKColors.White;
        Owner.Scale = new(1);
        Pool.Abandon(Owner);
    }

    /// <summary>Flies from one position to another. Completes when the ruby has arrived.</summary>
    public async Task StartMove(Vector2 startPos, Vector2 endPos, float delay)
    {
        Owner.Position = startPos;
        await Owner.MoveTo(endPos, FlightSeconds).Ease(Ease.OutCubic).After(delay);
        KzSoundHelper.Play("ruby");
        Pool.Abandon(Owner);
    }
}
