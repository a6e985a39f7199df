/*
 * Checks how the static Profile works out a user's rights, notices a new version and adds up
 * playing time. Its state outlives a single test, so each test instance begins with a fresh stage
 * and Profile.Init, and Dispose puts both user levels back. The tests then set a level, a stored
 * version or the clock, and read what Profile makes of it.
 */
namespace Zephra.Game.Tests;

public sealed class ProfileTests : IDisposable
{
    /// <summary>
    /// A field initialiser runs before the constructor's body, so Profile.Init already meets the
    /// fresh state.
    /// </summary>
    readonly Stage stage = BeginAnew();

    public ProfileTests() => Profile.Init();

    public void Dispose()
    {
        Profile.OwnUserLv = 0;
        Profile.SetUserLv(Profile.UsualUserLv);
    }

    [Fact]
    public void A_developer_at_the_start_stays_one_whatever_the_makers_say()
    {
        Profile.OwnUserLv = Profile.DeveloperBit;
        Profile.SetUserLv(1);
        // SetUserLv(1) carries no developer bit, so the right comes from OwnUserLv. Once that is
        // 0, Init leaves just the 1, and the right is gone.
        Assert.True(Profile.IsEnableCheat);
        Profile.OwnUserLv = 0;
        Profile.Init();
        Assert.False(Profile.IsEnableCheat);
    }

    [Theory]
    [InlineData(1 << 27, true, false)]
    [InlineData(1 << 22, false, true)]
    [InlineData(1, false, false)]
    [InlineData(0, false, false)]
    [InlineData(int.MinValue | 1 << 27, false, false)]
    public void The_flag_word_stays_and_nonsense_is_the_usual(int lv, bool isDeveloper, bool isBigMouth)
    {
        Profile.SetUserLv(lv);
        Preferences.SetText("other", "");
        Profile.Init();
        // The last case has bit 27 set but is negative, so it counts as below 1: the level becomes
        // 1024 and the developer bit is ignored.
        Assert.Equal((lv < 1 ? 1024 : lv, isDeveloper, isBigMouth), (Profile.UserLv, Profile.IsEnableCheat, Profile.IsBigMouth));
    }

    [Fact]
    public void A_new_version_is_told_once()
    {
        List<string> heard = [];
        Profile.OnAppVersionChanged += Hear;
        Profile.lastVersion.Value = "0.9.1";
        Profile.Init();
        Assert.True(Profile.IsVersionChanged);
        // The first Init has stored the current version, so this one finds no difference and
        // raises no event.
        Profile.Init();
        Profile.OnAppVersionChanged -= Hear;
        Assert.Equal([$"0.9.1 {App.Version}"], heard);
        Assert.False(Profile.IsVersionChanged);

        void Hear(string old, string current) => heard.Add($"{old} {current}");
    }

    [Fact]
    public void The_times_of_a_day_and_of_all_sessions_add_up()
    {
        stage.Seconds(10);
        Assert.Equal(10, Profile.DailySessionTime, 0.01);
        stage.Seconds(5);
        Assert.Equal(15, Profile.DailySessionTime, 0.01);
        Profile.EndSession();
        Profile.UpdateSessionStartTime();
        stage.Seconds(2);
        Assert.Equal((2, 17, 17), (Round(Profile.ElapseTime), Round(Profile.DailySessionTime), Round(Profile.AccumSessionTime)));
        Clock.MoveWall(TimeSpan.FromDays(1));
        // On the next day the 15 seconds of the ended session drop out of the daily time and the
        // running session's 2 remain, while the sum of all sessions stays 17.
        Assert.Equal((2, 17, 0), (Round(Profile.DailySessionTime), Round(Profile.AccumSessionTime), Profile.DailySessionCount));

        static int Round(float seconds) => (int)MathF.Round(seconds);
    }
}
