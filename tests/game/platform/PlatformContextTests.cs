namespace Zephra.Game.Tests;

public class PlatformContextTests
{
    [Fact]
    public void ARunKnowsTheOnesBeforeIt()
    {
        Preferences.DeleteAll();
        var stage = new Stage();
        var first = Clock.UtcNow;
        PlatformContext.Initialize();
        Assert.Equal((true, first, first), (PlatformContext.isFirstRun, PlatformContext.lastPlayed, PlatformContext.installed));
        stage.Seconds(60.5);
        App.Pause(true);
        Clock.MoveWall(TimeSpan.FromDays(3));
        PlatformContext.Initialize();
        Assert.False(PlatformContext.isFirstRun);
        Assert.Equal((first.AddMinutes(1), first), (PlatformContext.lastPlayed, PlatformContext.installed));
    }

    /// Early versions wrote dates in other ways. What makes no sense is now, and so is what a Buddhist calendar says.
    [Theory]
    [InlineData("12/31/2020 10:00:00 PM", "2020-12-31 22:00:00")]
    [InlineData("12/31/2563 10:00:00 PM", null)]
    [InlineData("yesterday", null)]
    public void AnOldDateIsUnderstood(string kept, string? date)
    {
        new Stage();
        Preferences.SetText("lastPlayed", kept);
        PlatformContext.Initialize();
        Assert.Equal((false, date ?? Clock.UtcNow.ToExactString()), (PlatformContext.isFirstRun, PlatformContext.lastPlayed.ToExactString()));
    }
}
