using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Makes tweens: one method for each property that can change over time.</summary>
public static class Tweens
{
    extension(SceneObject o)
    {
        public Tween MoveTo(Vector2 place, float seconds) => o.Move(place, seconds, isRelative: false);

        /// <summary>Moves the object by this vector from its position at the start.</summary>
        public Tween MoveBy(Vector2 way, float seconds) => o.Move(way, seconds, isRelative: true);

        Change<SceneObject> Move(Vector2 to, float seconds, bool isRelative) => new(o, Property.Place,
            o => o.Position.AsVector4(), (o, v) => o.Position = v.AsVector2(), to.AsVector4(), seconds)
        {
            IsRelative = isRelative,
        };

        public Tween MoveXTo(float x, float seconds) =>
            new Change<SceneObject>(o, Property.X, o => new(o.X), (o, v) => o.X = v.X, new(x), seconds);

        public Tween MoveYTo(float y, float seconds) =>
            new Change<SceneObject>(o, Property.Y, o => new(o.Y), (o, v) => o.Y = v.X, new(y), seconds);

        public Tween MoveInWorldTo(Vector2 place, float seconds) => new Change<SceneObject>(o, Property.Place,
            o => o.WorldPosition.AsVector4(), (o, v) => o.WorldPosition = v.AsVector2(), place.AsVector4(), seconds);

        /// <summary>
        /// Moves the object in straight lines from place to place. The easing applies to the whole way, not to each line.
        /// </summary>
        public Tween MoveAlong(ReadOnlySpan<Vector2> places, float seconds)
        {
            float length = 0;
            var from = o.Position;
            foreach (var place in places)
            {
                length += Vector2.Distance(from, place);
                from = place;
            }
            var way = new Sequence();
            from = o.Position;
            foreach (var place in places)
            {
                way.Append(o.MoveTo(place, seconds * Vector2.Distance(from, place) / length).Ease(Ease.Linear));
                from = place;
            }
            return way.On(o).Ease(Ease.OutQuad);
        }

        /// <summary>Changes the <see cref="SceneObject.Offset"/>.</summary>
        public Tween OffsetTo(Vector2 offset, float seconds) => new Change<SceneObject>(o, Property.Place,
            o => o.Offset.AsVector4(), (o, v) => o.Offset = v.AsVector2(), offset.AsVector4(), seconds);

        public Tween OffsetXTo(float x, float seconds) => new Change<SceneObject>(o, Property.X,
            o => new(o.Offset.X), (o, v) => o.Offset = o.Offset with { X = v.X }, new(x), seconds);

        public Tween OffsetYTo(float y, float seconds) => new Change<SceneObject>(o, Property.Y,
            o => new(o.Offset.Y), (o, v) => o.Offset = o.Offset with { Y = v.X }, new(y), seconds);

        public Tween SizeTo(Vector2 size, float seconds) => new Change<SceneObject>(o, Property.Size,
            o => o.Size.AsVector4(), (o, v) => o.Size = v.AsVector2(), size.AsVector4(), seconds);

        public Tween ScaleTo(float scale, float seconds) => o.ScaleTo(new Vector2(scale), seconds);

        public Tween ScaleTo(Vector2 scale, float seconds) => new Change<SceneObject>(o, Property.Scale,
            o => o.Scale.AsVector4(), (o, v) => o.Scale = v.AsVector2(), scale.AsVector4(), seconds);

        /// <summary>Adds this amount to the object's scale, and lets it swing back with decreasing amplitude.</summary>
        public Tween PunchScale(float by, float seconds, float vibrationsPerSecond = 10) =>
            new Change<SceneObject>(o, Property.Scale, o => o.Scale.AsVector4(), (o, v) => o.Scale = v.AsVector2(),
                new(by), seconds)
            {
                IsRelative = true, SwingsBack = true,
            }.Ease(Ease.Punch(Math.Max(1, (int)(vibrationsPerSecond * seconds))));

        /// <summary>Turns the object to an angle in degrees, the shorter way round.</summary>
        public Tween TurnTo(float angle, float seconds) => new Change<SceneObject>(o, Property.Angle,
            o => new(o.Rotation), (o, v) => o.Rotation = v.X, new(angle), seconds) { IsAngle = true };

        /// <summary>Turns the object by an angle in degrees, which may be more than a full turn.</summary>
        public Tween TurnBy(float angle, float seconds) => new Change<SceneObject>(o, Property.Angle,
            o => new(o.Rotation), (o, v) => o.Rotation = v.X, new(angle), seconds) { IsRelative = true };
    }

    extension(Fade fade)
    {
        public Tween AlphaTo(float alpha, float seconds) =>
            new Change<Fade>(fade, Property.Alpha, f => new(f.Alpha), (f, v) => f.Alpha = Math.Clamp(v.X, 0, 1),
                new(alpha), seconds);
    }

    extension(IColored drawing)
    {
        public Tween ColorTo(SKColor color, float seconds) => new Change<IColored>(drawing, Property.Color,
            d => new(d.Color.Red, d.Color.Green, d.Color.Blue, d.Color.Alpha),
            (d, v) => d.Color = new(Byte(v.X), Byte(v.Y), Byte(v.Z), Byte(v.W)),
            new(color.Red, color.Green, color.Blue, color.Alpha), seconds);

        public Tween AlphaTo(float alpha, float seconds) => new Change<IColored>(drawing, Property.Alpha,
            d => new(d.Color.Alpha), (d, v) => d.Color = d.Color.WithAlpha(Byte(v.X)), new(alpha * 255), seconds);
    }

    static byte Byte(float value) => (byte)Math.Clamp(value + 0.5f, 0, 255);

    extension(Tween)
    {
        public static Tween Number(float from, float to, float seconds, Action<float> show) =>
            new Change<Action<float>>(show, Property.None, _ => new(from), (show, v) => show(v.X), new(to), seconds);

        /// <summary>
        /// Counts from one whole number to another. The action is called with each number that is reached; fast counting skips some.
        /// </summary>
        public static Tween Count(int from, int to, float seconds, Action<int> show)
        {
            int? shown = null;
            return Tween.Number(0, 1, seconds, part =>
            {
                int now = (int)Math.Round(from + ((double)to - from) * part);
                if (now == shown) return;
                shown = now;
                show(now);
            });
        }
    }
}
