namespace Zephra.Game.Tests;

public class AdManagerTests
{
    readonly Stage stage = new();
    readonly List<Video.Result> results = [];

    sealed class TestVideo : Video
    {
        public Action<Result>? Close;
        public override bool IsLoaded => true;
        public override void Show(string zone, Action<Result> onClosed) => Close = zone == "broken" ? throw new IOException() : onClosed;
    }

    [Fact]
    public void ARefusalComesOnTheNextFrame()
    {
        AdManager.VideoInst = null;
        AdManager.ShowVideo("test", results.Add);
        Assert.Empty(results);
        stage.Frames();
        Assert.Equal([Video.Result.NOT_POSSIBLE_TO_SHOW], results);
    }

    [Fact]
    public void AVideoAnswersOnceAndGivesTheScreenBack()
    {
        var video = new TestVideo();
        AdManager.VideoInst = video;
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(1);
        Assert.True(ScreenLock.IsLock);
        Assert.Empty(results);
        video.Close!(Video.Result.USER_CANCELED);
        video.Close!(Video.Result.COMPLETE_SHOW);
        stage.Frames(3);
        Assert.Equal([Video.Result.USER_CANCELED], results);
        Assert.False(ScreenLock.IsLock);
        AdManager.ShowVideo("broken", results.Add);
        stage.Frames(3);
        Assert.Equal(Video.Result.SHOW_FAILED, results[^1]);
        Assert.False(ScreenLock.IsLock);
    }
}
