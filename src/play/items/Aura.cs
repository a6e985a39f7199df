namespace Zephra;

/// <summary>Coloured light and sparks around the launcher while the next volley has a power.</summary>
static class Aura
{
    const float Size = 130;

    public static SceneObject Build(SceneObject launcher, Tone tone)
    {
        var aura = new SceneObject("aura", Size, Size)
        {
            new Picture("fx_glow") { Blend = SpriteBlend.Add, Color = tone.Base, TakesPointer = false },
            new Particles("fx_spark")
            {
                Duration = float.PositiveInfinity, Rate = 14, Life = (0.5f, 0.9f), Direction = (70, 110), Speed = (40, 120),
                Scale = (0.3f, 0.8f), Spin = (-90, 90), Colors = [tone.Light, tone.Base], Blend = SpriteBlend.Add,
            },
        };
        aura.Scale = new(1 / Canvas.PerUnit);
        aura.Order = -1; // below the dart
        aura.Active = false;
        launcher.Add(aura);
        return aura;
    }
}
