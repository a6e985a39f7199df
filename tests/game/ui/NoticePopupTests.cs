namespace Zephra.Game.Tests;

public class NoticePopupTests : UiWorld
{
    [Theory]
    [InlineData("btnOk"), InlineData("btnClose"), InlineData("back key"), InlineData("curtain")]
    public void EveryWayOutOfANoticeAnswersWithNothing(string way)
    {
        foreach (string name in (string[])[nameof(ErrorPopup), nameof(ConnectedFailPopup)])
        {
            var answer = PopupManager.ShowAsync(name);
            stage.Seconds(0.5);
            if (way == "back key") stage.Press(Key.Escape);
            else if (way == "curtain") stage.Tap(new System.Numerics.Vector2(0, -5));
            else stage.Tap(way);
            Assert.Null(stage.Until(answer));
            AssertQuiet();
        }
    }

    [Fact]
    public void WithoutAKindAnErrorSaysTheSameAsTheLastTime()
    {
        string Shown(object? type)
        {
            PopupManager.Show(nameof(ErrorPopup), type);
            stage.Seconds(0.5);
            string all = string.Join(' ', World.All<Label>().Select(label => label.Text));
            PopupManager.Close(destroy: false);
            stage.Seconds(0.5);
            return all;
        }
        string server = Shown(null), ad = Shown(ErrorType.Ad);
        Assert.Contains("server", server);
        Assert.Contains("The ad", ad);
        Shown((ErrorType)7);
        Assert.Equal(ad, Shown("something else"));
        Assert.Equal(server, Shown(ErrorType.Server));
    }
}
