using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// The game's scenery: a windmill on an island, and kites. The wheel's angle only depends on the time, so it doesn't jump when the scene
/// changes.
/// </summary>
public static class Scenery
{
    extension(SceneObject on)
    {
        public void Mill()
        {
            on.Picture("img_cloud", 338.6f, 685, 227, 113).Color = SKColors.White.WithAlpha(140);
            on.Picture("img_island", 120, 370, 400, 440);
            Decoration.OnIsland(on, 120, 370, 400, 440);
            on.Picture("img_pinwheel", 228, 390, 184, 184).Owner.Add(new Wheel());
            on.Picture("img_cloud", 97, 722.5f, 270, 135);
            on.Picture("img_cloud", 321.4f, 752.7f, 205, 103).Owner.Scale = new(-1, 1);
        }

        public SceneObject Kite(float x, float y, float width, float turn)
        {
            var kite = on.Put(new("kite"), x, y, width, width * 1.75f);
            kite.Rotation = turn;
            kite.Picture("img_kite", 0, 0, kite.Width, kite.Height).Owner.Add(new Afloat());
            return kite;
        }
    }

    sealed class Wheel : Component, IFrame
    {
        /// <summary>The wheel's speed, in degrees per second.</summary>
        const float Speed = -45;

        public void OnFrame() => Owner.Rotation = (float)(Clock.Game * Speed % 360);
    }

    /// <summary>Lets an object move up and down in the wind, smaller ones less.</summary>
    sealed class Afloat : Component, IFrame
    {
        const float Height = 0.15f, Speed = 1.6f;

        Vector2 middle;

        protected override void OnCreated() => middle = Owner.Offset;

        public void OnFrame() =>
            Owner.Offset = middle with { Y = middle.Y + Owner.Width * Height * MathF.Sin((float)Clock.Game * Speed + Owner.Width) };
    }
}
