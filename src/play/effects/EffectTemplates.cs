using SkiaSharp;

namespace Zephra;

/// Builds what flashes up on the board and gives itself back to the pool.
static class EffectTemplates
{
    static readonly SKColor[] leaf = [new(0xFFA6F06A), new(0xFF4FCB3A), new(0xFF2FA52C)];
    static readonly SKColor[] gold = [new(0xFFFFE88A), new(0xFFFFC02E), new(0xFFEE930F)];

    public static void Register()
    {
        Templates.Add("ItemLine", () => new("ItemLine") { new LineEffect("fx_line") });
        Templates.Add("HammerLine", () => new("HammerLine") { new LineEffect("fx_hammer_line") });
        Templates.Add("TimeSlip", () => new("TimeSlip") { new TimeSlipEffect() });
        Templates.Add("BallAddGet", () => Burst(leaf));
        Templates.Add("BoosterItemGet", () => Burst(gold));
    }

    /// Torn card that flies apart.
    static SceneObject Burst(params SKColor[] colors)
    {
        var made = new SceneObject("burst", 20, 20);
        made.Scale = new(1 / Canvas.PerUnit);
        made.Add(new Particles("fx_shard")
        {
            Colors = colors, Burst = 10, Life = (0.35f, 0.5f), Speed = (120, 320), Drag = 2, Gravity = 600,
            Spin = (-500, 500), Tumble = (200, 500), Scale = (0.5f, 0.9f), Finished = () => Pool.Abandon(made),
        });
        return made;
    }
}
