namespace Zephra;

/// <summary>
/// The three stars of a level. Those that the player has won appear one by one, with sparks and a sound, in front of rays and confetti.
/// </summary>
public sealed class LevelStars : Component
{
    const float LandingSeconds = 0.25f;

    /// <summary>The pitch of each star's sound: the keynote, the fifth and the octave. Only three stars complete the melody.</summary>
    static readonly float[] pitches = [1, 1.5f, 2];

    /// <summary>The centres, sizes and angles of the stars.</summary>
    static readonly (float X, float Y, float Size, float Rotation)[] places =
        [(186, 250, 142, 13), (320, 206, 198, 0), (454, 250, 142, -13)];

    readonly Celebration celebration;
    readonly List<(SceneObject Star, Particles Sparks)> stars = [];

    /// <summary>
    /// Puts the stars above a popup's card. The card must be added after them, so that it hides the lower half of the rays.
    /// </summary>
    public LevelStars(SceneObject body)
    {
        body.Put(new("stars") { this }, 0, 0, Canvas.Width, Canvas.Height);
        celebration = new Celebration(Owner, 320, 300, 700).Sparks((116, 186, 29), (528, 202, 26), (252, 112, 19), (398, 108, 26));
        foreach (var place in places) AddStar(place);
    }

    void AddStar((float X, float Y, float Size, float Rotation) place)
    {
        var (x, y, size, rotation) = place;
        Owner.Picture("img_star_off", x - size / 2, y - size / 2, size, size).Owner.Rotation = rotation;
        var sparks = Owner.Put(new("sparks"), x - 20, y - 20, 40, 40).Add(new Particles("fx_shard")
        {
            PlaysWhenShown = false, Burst = 12, Life = (0.4f, 0.7f), Speed = (250, 520), Drag = 3, Gravity = 500,
            Spin = (-360, 360), Tumble = (180, 540), Scale = (0.8f, 1.5f), Colors = [Tone.Gold.Light, Tone.Gold.Base],
        });
        var star = Owner.Picture("img_star_on", x - size / 2, y - size / 2, size, size).Owner;
        star.Rotation = rotation;
        stars.Add((star, sparks));
    }

    /// <summary>Removes the stars of the last level.</summary>
    public void Init(bool isClear)
    {
        foreach (var (star, _) in stars) star.Scale = default;
        celebration.Show(isClear);
    }

    public async Task Fill(int starCount, CancellationToken cancel)
    {
        for (int i = 0; i < starCount; i++)
        {
            var (star, sparks) = stars[i];
            KzSoundHelper.Play("star", pitch: pitches[i]);
            sparks.Play();
            _ = new Sequence().Append(star.ScaleTo(1.2f, 0.1f)).Append(star.ScaleTo(1, 0.1f));
            await After.Seconds(LandingSeconds, cancel);
        }
    }
}
