namespace Zephra;

/// <summary>Balls play on the blocks as on a xylophone: each hit sounds another note near the last one, so a volley is a tune.</summary>
static class BallTune
{
    static readonly float[] notes = Pitches(-7, -5, -3, 0, 2, 5, 7), powerNotes = Pitches(0, 2, 4, 7, 9);
    static int last;

    /// <summary>The speeds at which a sound plays so many semitones higher.</summary>
    static float[] Pitches(params int[] steps) => Array.ConvertAll(steps, step => MathF.Pow(2, step / 12f));

    /// <summary>One note at a time; a hit that meets another's is silent.</summary>
    public static void Play(bool isPower)
    {
        string clip = isPower ? "powerball" : "ball";
        if (KzSoundHelper.IsPlaying(clip)) return;
        var scale = isPower ? powerNotes : notes;
        // Up to two notes up or down, and back from the ends.
        int way = Random.Shared.Next(1, 3) * (Random.Shared.Next(2) == 0 ? -1 : 1);
        last = Math.Min(last, scale.Length - 1);
        if (last + way < 0 || last + way >= scale.Length) way = -way;
        last += way;
        KzSoundHelper.Play(clip, pitch: isPower ? scale[last] : scale[last] * BallLook.Of(GameManager.Instance.BallSpriteName).Pitch);
    }
}
