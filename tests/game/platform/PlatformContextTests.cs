/*
 * Checks what PlatformContext knows of earlier runs: whether there were any, when the last one
 * ended and when the first began. Calling Initialize again stands for the next start, and dates in
 * old formats are read by the rules of the current locale.
 */
namespace Zephra.Game.Tests;

public sealed class PlatformContextTests : IDisposable
{
    readonly string locale = App.Locale;

    public void Dispose() => App.Locale = locale;

    [Fact]
    public void A_run_knows_the_ones_before_it()
    {
        var stage = BeginAnew();
        var first = Clock.UtcNow;
        PlatformContext.Initialize();
        Assert.Equal((true, first, first), (PlatformContext.isFirstRun, PlatformContext.lastPlayed, PlatformContext.installed));
        stage.Seconds(60.5);
        App.Pause(true);
        // The clock moves only after the pause, so these three days must not show in lastPlayed.
        // It is the time of the pause without the half second, one minute after the start.
        Clock.MoveWall(TimeSpan.FromDays(3));
        PlatformContext.Initialize();
        Assert.False(PlatformContext.isFirstRun);
        Assert.Equal((first.AddMinutes(1), first), (PlatformContext.lastPlayed, PlatformContext.installed));
    }

    /// <summary>
    /// Early versions stored dates in other formats. A date that makes no sense is replaced by the present time, and so is one of the
    /// Buddhist calendar.
    /// </summary>
    [Theory]
    [InlineData("02/01/2020 10:00:00 PM", "2020-02-01 22:00:00")]
    [InlineData("02/01/2020 22:00:00", "2020-01-02 22:00:00", "en-GB")]
    [InlineData("31.12.2020 22:00:00", "2020-12-31 22:00:00", "de-DE")]
    [InlineData("2020-12-31 22:00:00", "2020-12-31 22:00:00", "de-DE")]
    [InlineData("12/31/2563 10:00:00 PM", null)]
    [InlineData("yesterday", null)]
    public void An_old_date_is_understood(string kept, string? date, string country = "en-US")
    {
        _ = new Stage();
        App.Locale = country;
        PlatformContext.ended.Value = kept;
        PlatformContext.Initialize();
        Assert.Equal((false, date ?? Clock.UtcNow.ToExactString()),
            (PlatformContext.isFirstRun, PlatformContext.lastPlayed.ToExactString()));
    }
}
