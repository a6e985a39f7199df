/*
 * Runs the static Sound functions through the engine's own loop, with a clock set by hand. The
 * constructor resets the world before each test, and Pass then steps through frames of 0.02
 * seconds. Voices must advance with these frames although nothing is heard, so the tests look at
 * IsPlaying and Position.
 */
namespace Zephra.Engine.Tests;

/// <summary>The engine's sound on a computer without a sound device.</summary>
public sealed class SoundTests
{
    public SoundTests()
    {
        World.Reset();
        Clock.SetManual(new(2026, 1, 1));
    }

    /// <summary>
    /// Runs 50 frames for a second, so 1.3 seconds are 65 frames. A broken number of frames is
    /// rounded up.
    /// </summary>
    static void Pass(double seconds)
    {
        for (int i = 0; i < seconds * 50; i++) Loop.Frame(0.02);
    }

    [Fact]
    public void Sounds_take_their_time_unheard()
    {
        // The clip lasts 2.7 seconds, and 1.35 at double pitch. The slow one has played 1.4
        // seconds before the pause and ends within the 1.4 after it.
        var clear = Sound.Play("clear");
        var fast = Sound.Play("clear", pitch: 2);
        Pass(1.3);
        Assert.True(fast.IsPlaying);
        Pass(0.1);
        Assert.Equal((true, false), (clear.IsPlaying, fast.IsPlaying));
        Sound.Paused = true;
        Pass(5);
        Assert.True(clear.IsPlaying);
        Sound.Paused = false;
        Pass(1.4);
        Assert.False(clear.IsPlaying);
    }

    [Fact]
    public void One_piece_of_music_follows_another()
    {
        var lobby = Sound.Music("lobby");
        Pass(70);
        // Asking for the music that already plays returns the same voice and doesn't restart it.
        // After 70 seconds the loop of 68.57 is 1.43 seconds into its second round.
        Assert.Equal(lobby, Sound.Music("lobby"));
        Assert.Equal(70 - 68.57, lobby.Position, 0.03);
        var play = Sound.Music("play");
        Pass(0.78);
        // The old music counts as stopped at once, while the new one waits about 0.8 seconds
        // before it moves.
        Assert.Equal((false, true, 0), (lobby.IsPlaying, play.IsPlaying, play.Position));
        Pass(0.1);
        Assert.InRange(play.Position, 0.06, 0.1);
        Sound.Music(null);
        Assert.False(play.IsPlaying);
    }

    [Fact]
    public void Channels_of_music_sound_together_and_change_one_by_one()
    {
        var first = Sound.Music("lobby");
        var second = Sound.Music("event", channel: 2, loop: false);
        Pass(1);
        // Without a fade-out the new music starts at once, so it is at 0.1 after a tenth of a
        // second. The music on channel 2 is left alone.
        var third = Sound.Music("play", fadeOut: 0);
        Pass(0.1);
        Assert.Equal((false, true), (first.IsPlaying, second.IsPlaying));
        Assert.Equal(0.1, third.Position, 0.01);
        Pass(66);
        Assert.Equal((false, true), (second.IsPlaying, third.IsPlaying));
    }

    [Fact]
    public void A_sound_has_as_many_voices_as_it_is_allowed()
    {
        Sound.Limit("gold", 1);
        Assert.Equal((true, false), (Sound.Play("gold").IsPlaying, Sound.Play("gold").IsPlaying));
        // A limit of 0 lets two more play although the first is still going.
        Sound.Limit("gold", 0);
        Assert.True(Sound.Play("gold").IsPlaying && Sound.Play("gold").IsPlaying);
    }

    [Fact]
    public void Nothing_sounds_while_the_player_is_away()
    {
        var voice = Sound.Play("star");
        App.Pause(true);
        // The pause is longer than the sound, which ends within one second once the app is back.
        Pass(2);
        Assert.True(voice.IsPlaying);
        App.Pause(false);
        Pass(1);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void An_unknown_name_is_logged_once()
    {
        using var log = new LogRecorder();
        Assert.False(Sound.Play("moo").IsPlaying);
        Assert.False(Sound.Music("moo").IsPlaying);
        // Play and Music both ask for the unknown name, but they share one log entry.
        Assert.Equal(["There is no sound \"moo\""], log.Entries.Select(entry => entry.Text));
        Assert.Equal((false, true), (Sound.Has("moo"), Sound.Has("ball")));
    }
}
