/*
 * Drives a Mixer without a sound device, by asking it for stretches of samples and looking at the
 * numbers. Time in a mixer advances by what Fill takes out of it, so the tests control it exactly.
 * Where a level matters, a second mixer plays the same music without the effect, and Difference
 * compares equal stretches of both. The two must therefore be filled by the same amounts. Decoded
 * clips are shared between the tests, while each test has its own mixer.
 */
namespace Zephra.Engine.Tests;

public sealed class MixerTests
{
    static readonly Dictionary<string, SoundClip> clips = [];

    readonly Mixer mixer = new();

    /// <summary>
    /// Finds the clip by the end of its path and decodes it on first use. Single throws if no file
    /// or more than one has this name.
    /// </summary>
    static SoundClip Clip(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        clip = clips[name] = new(Resources.In("sound").Single(file => file.EndsWith($"/{name}.ogg")));
        clip.Decode();
        return clip;
    }

    /// <summary>
    /// A frame takes two floats, and a fraction of a frame is cut off.
    /// </summary>
    static float[] Fill(Mixer mixer, double seconds)
    {
        var output = new float[2 * (int)(seconds * Mixer.Rate)];
        mixer.Fill(output);
        return output;
    }

    /// <summary>Returns how much louder the first mix is than the second, in decibels. They must be equally long.</summary>
    static double Difference(float[] a, float[] b) => 10 * Math.Log10(a.Sum(x => (double)x * x) / b.Sum(x => (double)x * x));

    /// <summary>
    /// Mixes a millisecond at a time until the voice ends, so the result is that fine. It would not
    /// return for a looping voice or a held mixer.
    /// </summary>
    double SecondsUntilEnd(Voice voice)
    {
        double seconds = 0;
        for (; voice.IsPlaying; seconds += 0.001) Fill(mixer, 0.001);
        return seconds;
    }

    /// <summary>
    /// The clip lasts 2.7 seconds. Its length is divided by the pitch: 2.7 / 2 = 1.35 and 2.7 / 0.5
    /// = 5.4.
    /// </summary>
    [Theory]
    [InlineData(1, 2.70)]
    [InlineData(2, 1.35)]
    [InlineData(0.5, 5.40)]
    public void Pitch_changes_the_length(float pitch, double seconds) =>
        Assert.Equal(seconds, SecondsUntilEnd(mixer.Play(Clip("clear"), pitch: pitch)), 0.01);

    [Fact]
    public void Of_all_that_is_played_the_newest_is_left_out_in_the_end()
    {
        var voices = Enumerable.Range(0, 65).Select(_ => mixer.Play(Clip("btn"))).ToArray();
        Assert.Equal([.. Enumerable.Repeat(true, 64), false], voices.Select(voice => voice.IsPlaying));
        Assert.Equal((1, 1), (voices[63].Volume, voices[63].Pitch));
        // With 64 voices busy, another "btn" was refused, but the music still has to get in.
        Assert.True(mixer.Play(Clip("lobby")).IsPlaying);
    }

    /// <summary>
    /// Plays thirty sounds in quick succession, one by one or five at a time. Together they may be at most 6 decibels louder than a single
    /// one.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Thirty_of_what_comes_in_masses_are_a_crowd_and_no_wall(int together)
    {
        // This test needs its own clip, because AtOnce set on a shared one would also hold for the
        // other tests.
        var clip = new SoundClip(Resources.In("sound").Single(file => file.EndsWith("/gold.ogg"))) { AtOnce = 3 };
        clip.Decode();
        var crowd = Sound(30);
        // Thirty equally loud, unrelated sounds would add up to 10 * log10(30), or about 14.8
        // decibels. The lower bound shows that the crowd is still louder than one.
        Assert.InRange(Difference(crowd, Sound(1)), 1, 6);
        Assert.All(crowd, sample => Assert.InRange(sample, -0.9f, 0.9f));

        float[] Sound(int count)
        {
            var mixer = new Mixer();
            List<float> heard = [];
            for (int i = 0; i < 30; i++)
            {
                // Five at a time start in steps 0, 5, 10 and so on to 25, which again makes
                // thirty. A count of 1 starts one sound in step 0. Either way 30 steps of 0.02
                // seconds are mixed, so the results are equally long.
                for (int j = 0; j < together && i % together == 0 && i + j < count; j++) mixer.Play(clip);
                heard.AddRange(Fill(mixer, 0.02));
            }
            return [.. heard];
        }
    }

    [Fact]
    public void Music_steps_back_for_a_reward_and_behind_a_popup()
    {
        var plain = new Mixer();
        plain.Play(Clip("lobby"), loop: true);
        mixer.Play(Clip("lobby"), loop: true);
        Assert.Equal(0, Level(1), 0.01);
        // At volume 0 the clip adds nothing to the mix, so the measured change is that of the
        // music alone. It still counts as playing and lowers the music.
        var prize = mixer.Play(Clip("clear"), volume: 0);
        Assert.Equal(-5, Level(0.1), 0.01);
        mixer.IsHushed = true;
        Assert.Equal(-8, Level(0.1), 0.01);
        mixer.IsHushed = false;
        // About 1.3 of the clip's 2.7 seconds have passed by now, so it still holds the music
        // down.
        Assert.Equal(-5, Level(1), 0.01);
        prize.Stop();
        Assert.Equal(0, Level(0.8), 0.01);

        // Moves both mixers on by the same time and then compares the next 0.02 seconds, so that
        // the same piece of music is measured in both.
        double Level(double after)
        {
            Fill(plain, after);
            Fill(mixer, after);
            return Difference(Fill(mixer, 0.02), Fill(plain, 0.02));
        }
    }

    [Fact]
    public void Music_fades_in_after_its_delay_and_out_when_stopped()
    {
        var plain = new Mixer();
        var voice = mixer.Play(Clip("play"), loop: true, delay: 0.8f, fadeIn: 0.5f);
        Assert.All(Fill(mixer, 0.8), sample => Assert.Equal(0, sample));
        // The reference starts now, when the delay is over, so that both play the same place of
        // the music.
        plain.Play(Clip("play"), loop: true);
        Assert.Equal(0.5, Share(0.25), 0.02);
        Assert.Equal(1, Share(0.3), 0.001);
        voice.Stop(0.5f);
        Assert.False(voice.IsPlaying);
        // A tenth of a second into a fade of half a second, 1 - 0.1 / 0.5 = 0.8 is left. The voice
        // already counts as stopped while it is still heard.
        Assert.Equal(0.8, Share(0.1), 0.02);
        Fill(mixer, 0.5);
        Assert.All(Fill(mixer, 0.1), sample => Assert.Equal(0, sample));

        // Measures 4 milliseconds around the given time, from 0.248 to 0.252 for 0.25, and turns
        // decibels into a ratio of amplitudes: -6.02 becomes 0.5.
        double Share(double after)
        {
            Fill(plain, after - 0.002);
            Fill(mixer, after - 0.002);
            return Math.Pow(10, Difference(Fill(mixer, 0.004), Fill(plain, 0.004)) / 20);
        }
    }

    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var voice = mixer.Play(Clip("clear"));
        Fill(mixer, 0.5);
        mixer.IsHeld = true;
        // The first tenth of a second after the hold is not checked for silence, and the position
        // is read after it. From then on nothing may sound or move, not even a sound started
        // during the hold.
        Fill(mixer, 0.1);
        double position = voice.Position;
        mixer.Play(Clip("bomb"));
        Assert.All(Fill(mixer, 5), sample => Assert.Equal(0, sample));
        Assert.Equal((true, position), (voice.IsPlaying, voice.Position));
        mixer.IsHeld = false;
        Assert.Equal(2.7 - position, SecondsUntilEnd(voice), 0.01);
    }

    [Fact]
    public void An_old_voice_does_not_steer_the_next_sound()
    {
        var old = mixer.Play(Clip("ball"));
        SecondsUntilEnd(old);
        var next = mixer.Play(Clip("clear"));
        // The handle belongs to a sound that has ended. Neither call may reach the voice that
        // plays now.
        old.Volume = 0;
        old.Stop();
        Assert.Equal((false, true, 1), (old.IsPlaying, next.IsPlaying, next.Volume));
    }

    [Fact]
    public void Whatever_is_played_nothing_clips_and_nothing_is_allocated()
    {
        var random = new Random(1);
        SoundClip[] choice = [Clip("bomb"), Clip("dynamite"), Clip("weekend_wall"), Clip("clear"), Clip("ball"), Clip("lobby")];
        float[] pitches = [1, 1, 1.5f, 2, 100, -1, 0, float.NaN], volumes = [1, 1, 1, 0.5f, 7, -1, float.NaN], output = new float[2 * 700];
        var voices = new Voice[8];
        float peak = 0;
        // A first sound is played and mixed before the count begins, so that what is set up once
        // is not counted.
        mixer.Play(choice[0]);
        mixer.Fill(output);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
        {
            // The handles start out as default values, so Stop and Pitch must also work on a voice
            // that never played. Overwriting a handle does not stop its sound, so voices pile up.
            ref var voice = ref voices[random.Next(voices.Length)];
            if (random.Next(3) == 0) voice.Stop();
            voice.Pitch = pitches[random.Next(pitches.Length)];
            voice = mixer.Play(choice[random.Next(choice.Length)], volumes[random.Next(volumes.Length)], loop: random.Next(4) == 0);
            var piece = output.AsSpan(0, 2 * random.Next(1, 700));
            mixer.Fill(piece);
            // A sample that is not a number sets the peak to 9. Later samples keep that maximum,
            // and the range check fails.
            foreach (float sample in piece) peak = float.IsNaN(sample) ? 9 : Math.Max(peak, Math.Abs(sample));
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // The lower bound shows that the mix was loud enough to put the limit to the test.
        Assert.InRange(peak, 0.8f, 1);
    }
}
