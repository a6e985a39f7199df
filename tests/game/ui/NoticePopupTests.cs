namespace Zephra.Game.Tests;

public class NoticePopupTests : UiWorld
{
    [Theory]
    [InlineData("btnOk"), InlineData("btnClose"), InlineData("back key"), InlineData("curtain")]
    public void EveryWayOutOfANoticeEndsIt(string way)
    {
        foreach (var open in (Func<Task>[])[() => ErrorPopup.Open(ErrorType.Ad), ConnectedFailPopup.Open])
        {
            var closed = open();
            stage.Seconds(0.5);
            Assert.False(closed.IsCompleted);
            if (way == "back key") stage.Press(Key.Escape);
            else if (way == "curtain") stage.Tap(new System.Numerics.Vector2(0, -5));
            else stage.Tap(way);
            stage.Until(() => closed.IsCompleted);
            AssertQuiet();
        }
    }
}
