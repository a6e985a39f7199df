namespace Zephra;

/// <summary>
/// The notes of hits: like a xylophone, each hit plays a note close to the last one, so that a volley sounds like a tune.
/// </summary>
static class BallTune
{
    static readonly float[] notes = Pitches(-7, -5, -3, 0, 2, 5, 7), powerNotes = Pitches(0, 2, 4, 7, 9);
    static int last;

    /// <summary>Converts semitones to factors for the pitch.</summary>
    static float[] Pitches(params int[] steps) => Array.ConvertAll(steps, step => MathF.Pow(2, step / 12f));

    /// <summary>Plays the next note, unless the last one is still playing: hits that come together sound once.</summary>
    public static void Play(bool isPower)
    {
        string clip = isPower ? "powerball" : "ball";
        if (KzSoundHelper.IsPlaying(clip)) return;
        var scale = isPower ? powerNotes : notes;
        // The tune goes up or down by one or two notes, and turns back at the ends of the scale.
        int way = Random.Shared.Next(1, 3) * (Random.Shared.Next(2) == 0 ? -1 : 1);
        last = Math.Min(last, scale.Length - 1);
        if (last + way < 0 || last + way >= scale.Length) way = -way;
        last += way;
        KzSoundHelper.Play(clip, pitch: isPower ? scale[last] : scale[last] * BallLook.Of(GameManager.Instance.BallSpriteName).Pitch);
    }
}
