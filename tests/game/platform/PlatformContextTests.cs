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

    [Fact]
    public void ADamagedDateIsNow()
    {
        new Stage();
        Preferences.SetText("lastPlayed", "12/31/2563 10 PM");
        PlatformContext.Initialize();
        Assert.Equal((false, Clock.UtcNow), (PlatformContext.isFirstRun, PlatformContext.lastPlayed));
    }
}
