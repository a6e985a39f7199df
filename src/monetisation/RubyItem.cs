using System.Numerics;

namespace Zephra;

/// A coin on its way to a counter, above all screens.
public sealed class RubyItem : Component
{
    const float FlightSeconds = 0.5f;

    public static SceneObject Build()
    {
        var coin = new Picture("reward_gem_flying") { TakesPointer = false };
        return new("RubyItem") { new Canvas(20_000), new SceneObject("coin", 0.5f, 0.5f) { coin }, new RubyItem() };
    }

    /// Ends when it has arrived.
    public async Task StartMove(Vector2 startPos, Vector2 endPos, float delay)
    {
        Owner.Position = startPos;
        await Owner.MoveTo(endPos, FlightSeconds).Ease(Ease.OutCubic).After(delay);
        KzSoundHelper.Play("ruby");
        Pool.Abandon(Owner);
    }
}
