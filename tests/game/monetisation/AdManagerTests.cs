namespace Zephra.Game.Tests;

public class AdManagerTests
{
    readonly Stage stage = new();
    readonly List<Video.Result> results = [];
    readonly List<Interstitial.Result> breaks = [];

    public AdManagerTests()
    {
        Startup.Register();
        AdManager.Run();
    }

    sealed class BrokenVideo : Video
    {
        public override bool IsLoaded => true;
        public override Task<Result> Show(string zone) => throw new IOException();
    }

    sealed class TestInterstitial : Interstitial
    {
        public override bool IsLoaded => true;
        public override Task<Result> Show(string zone) => Task.FromResult(Result.CLOSED);
    }

    [Fact]
    public void ARefusalComesOnTheNextFrame()
    {
        AdManager.VideoInst = null;
        AdManager.ShowVideo("test", results.Add);
        AdManager.ShowInterstitial("unknown", false, breaks.Add);
        Assert.Empty(results);
        stage.Frames();
        Assert.Equal([Video.Result.NOT_POSSIBLE_TO_SHOW], results);
        Assert.Equal([Interstitial.Result.NOT_POSSIBLE_TO_SHOW], breaks);
    }

    [Fact]
    public void AFailureIsAnAnswer()
    {
        AdManager.VideoInst = new BrokenVideo();
        AdManager.ShowVideo("test", results.Add);
        stage.Frames(2);
        Assert.Equal([Video.Result.SHOW_FAILED], results);
    }

    [Fact]
    public void OnlyWhoWatchesToTheEndIsRewarded()
    {
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(10);
        Assert.Equal([Video.Result.COMPLETE_SHOW], results);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(2);
        stage.Tap("btnClose");
        stage.Seconds(10);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(2);
        stage.Press(Key.Escape);
        stage.Seconds(10);
        Assert.Equal([Video.Result.COMPLETE_SHOW, Video.Result.USER_CANCELED, Video.Result.USER_CANCELED], results);
    }

    /// One that ends while another popup comes or goes, that is asked for twice, or that is swept away with its scene.
    [Fact]
    public void AVideoAnswersWhateverHappensMeanwhile()
    {
        AdManager.ShowVideo("test", results.Add);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(5.9);
        ErrorPopup.Open(ErrorType.Server).Forget();
        stage.Seconds(2);
        Assert.Equal([Video.Result.SHOW_FAILED, Video.Result.COMPLETE_SHOW], results);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(1);
        PopupManager.Clear();
        stage.Frames(2);
        Assert.Equal(Video.Result.SHOW_FAILED, results[^1]);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(5.5);
        Assert.Equal(3, results.Count); // the last one's time isn't counted
    }

    [Fact]
    public void InterstitialsKeepTheirDistance()
    {
        AdManager.InterstitialInst = new TestInterstitial();
        Assert.False(IsTime());
        stage.Seconds(601);
        Assert.True(IsTime());
        AdManager.ShowInterstitial("clear", false, breaks.Add);
        stage.Seconds(1599);
        Assert.False(IsTime());
        stage.Seconds(2);
        Assert.True(IsTime());
        Assert.False(AdManager.IsPossibleToShowInterstitial("clear", true));

        AdManager.SkipInterstitial(600);
        Assert.False(IsTime());
        AdManager.SkipInterstitial(5);
        stage.Seconds(5.1);
        Assert.True(IsTime());

        AdManager.VideoInst = new BrokenVideo();
        AdManager.ShowVideo("test", results.Add);
        stage.Frames(2);
        Assert.False(IsTime());
        stage.Seconds(1601);
        AdManager.Stop();
        Assert.False(IsTime());
        Assert.True(AdManager.IsPossibleToShowVideo());

        static bool IsTime() => AdManager.IsPossibleToShowInterstitial("clear", false);
    }
}
