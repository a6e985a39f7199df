/*
 * Checks the sound helper's switches, volumes, names and pitch, on a stage whose time the tests
 * move forward themselves. The helper is static and keeps its state between tests. The field
 * initializer therefore calls BeginAnew first, and the constructor then stops whatever still
 * sounds.
 */
namespace Zephra.Game.Tests;

public sealed class SoundTests
{
    readonly Stage stage = BeginAnew();

    public SoundTests() => KzSoundHelper.StopAll();

    [Fact]
    public void Effects_sound_only_while_they_are_switched_on()
    {
        KzSoundHelper.EnableSFX = false;
        // A sound asked for while effects are off is dropped; switching them on later doesn't
        // start it.
        KzSoundHelper.Play("thunder");
        Assert.False(KzSoundHelper.IsPlaying("thunder"));
        KzSoundHelper.EnableSFX = true;
        KzSoundHelper.Play("thunder");
        Assert.True(KzSoundHelper.IsPlaying("thunder"));
        KzSoundHelper.EnableSFX = false;
        Assert.True(KzSoundHelper.IsPlaying("thunder")); // the sound may play to its end
        stage.Seconds(2);
        Assert.False(KzSoundHelper.IsPlaying("thunder"));
    }

    [Fact]
    public void An_effect_faded_to_nothing_counts_as_silent()
    {
        KzSoundHelper.Play("thunder", 0.5f);
        // Zero volume silences the effect without ending it: the same play counts again once the
        // volume is back at 1.
        KzSoundHelper.VolumeSFX = 0;
        Assert.False(KzSoundHelper.IsPlaying("thunder"));
        KzSoundHelper.VolumeSFX = 1;
        Assert.True(KzSoundHelper.IsPlaying("thunder"));
        KzSoundHelper.Stop("thunder");
        Assert.False(KzSoundHelper.IsPlaying("thunder"));
    }

    [Fact]
    public void Music_goes_on_when_it_is_asked_for_again_or_switched_back_on()
    {
        KzSoundHelper.PlayBGM("lobby");
        stage.Seconds(2);
        KzSoundHelper.PlayBGM("lobby");
        // Two seconds have passed, so a position above 1 proves that the second request didn't
        // start the piece again.
        Assert.True(Sound.Music("lobby").Position > 1);
        KzSoundHelper.EnableBGM = false;
        Assert.Equal(0, Sound.Music(null).Position);
        // A volume set while the music is off is kept and holds when it comes back.
        KzSoundHelper.VolumeBGM = 0.3f;
        KzSoundHelper.EnableBGM = true;
        // EnableBGM alone doesn't bring the music back; it takes IsOn below.
        Assert.False(KzSoundHelper.IsPlayingBGM());
        KzSoundHelper.IsOn = true; // by the game's own switch
        var music = Sound.Music("lobby");
        Assert.True(music.IsPlaying);
        Assert.Equal(0.3f, music.Volume);
    }

    [Fact]
    public void Music_is_found_and_stopped_by_its_name_too()
    {
        KzSoundHelper.PlayBGM("lobby", channel: 2);
        KzSoundHelper.PlayOnce("lobby");
        Assert.True(KzSoundHelper.IsPlaying("lobby") && KzSoundHelper.IsPlayingBGM(2));
        // The name stands for both the music on channel 2 and the effect, and one Stop ends the
        // two.
        KzSoundHelper.Stop("lobby");
        stage.Frames(2);
        Assert.False(KzSoundHelper.IsPlaying("lobby") || KzSoundHelper.IsPlayingBGM(2) || KzSoundHelper.IsPlayingBGM());
    }

    [Fact]
    public void Nothing_shakes_in_the_hand_of_whoever_does_not_want_it()
    {
        List<(float, int)> felt = [];
        // The handler is static, so it is kept here and put back before the last assertion.
        var before = App.Vibrate;
        App.Vibrate = (strength, milliseconds) =>
        {
            felt.Add((strength, milliseconds));
            return true;
        };
        Assert.True(KzSoundHelper.Vibrate(200));
        KzSoundHelper.EnableHaptic = false;
        Assert.False(KzSoundHelper.Vibrate(200));
        App.Vibrate = before;
        // One entry shows that the refused call never reached the device handler. The strength of
        // 1 comes from the helper, as the test gives just the duration.
        Assert.Equal([(1f, 200)], felt);
    }

    [Fact]
    public void Music_that_there_is_not_leaves_what_plays()
    {
        KzSoundHelper.PlayBGM("lobby");
        KzSoundHelper.PlayBGM("no such piece");
        stage.Seconds(1);
        Assert.True(Sound.Music("lobby").Position > 0.9);
    }

    [Fact]
    public void What_sounds_glides_to_another_pitch()
    {
        KzSoundHelper.PlayBGM("lobby");
        KzSoundHelper.SetPitch("lobby", 0.5f);
        stage.Seconds(0.2);
        var music = Sound.Music("lobby");
        // From 1 to 0.5 the pitch is still on its way after 0.2 seconds, and exactly there after
        // 0.6.
        Assert.InRange(music.Pitch, 0.6f, 0.9f);
        stage.Seconds(0.4);
        Assert.Equal(0.5f, music.Pitch);
        KzSoundHelper.SetPitch("lobby", 1, useFade: false);
        stage.Frames();
        Assert.Equal(1, music.Pitch);
    }
}
