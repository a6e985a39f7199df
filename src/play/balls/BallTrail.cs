using System.Numerics;

namespace Zephra;

/// <summary>The last positions of a ball, and the trail that it has left there.</summary>
public sealed class BallTrail
{
    /// <summary>
    /// A ball that has moved farther than this in a frame was placed somewhere else, and leaves no trail on its way there. In world units.
    /// </summary>
    const float Jump = 1.2f;

    const byte Alpha = 150;

    readonly (Vector2 Place, double Since)[] places = new (Vector2, double)[10];
    Vector2 last;
    int count;

    public void Clear() => count = 0;

    public void Follow(Vector2 place, float apart)
    {
        if (count == 0 || Vector2.Distance(last, place) > Jump) Add(place);
        float way = Vector2.Distance(last, place);
        while (way >= apart)
        {
            Add(Vector2.Lerp(last, place, apart / way));
            way = Vector2.Distance(last, place);
        }
    }

    /// <summary>Whether nothing of the trail is visible any more.</summary>
    public bool HasGone(BallLook look) => count == 0 || Clock.Game - places[(count - 1) % places.Length].Since >= look.Seconds;

    void Add(Vector2 place) => places[count++ % places.Length] = (last = place, Clock.Game);

    /// <summary>Draws the trail. Older parts are smaller and paler.</summary>
    public void Draw(SpriteBatch batch, BallLook look)
    {
        for (int i = Math.Max(0, count - places.Length); i < count; i++)
        {
            var (place, since) = places[i % places.Length];
            float age = (float)(Clock.Game - since), left = 1 - age / look.Seconds;
            if (left <= 0) continue;
            var color = look.Colors[i % look.Colors.Length];
            batch.Add(place.X, -place.Y + look.Fall * age * age, look.Size * (0.4f + 0.6f * left), i * 70,
                color.WithAlpha((byte)(Alpha * left)));
        }
    }
}
