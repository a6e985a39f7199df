/*
 * Opens the two notice popups and checks that the task from opening one stays pending until the
 * player dismisses it, and that showing one by name works with or without an error type.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class NoticePopupTests : UiWorld
{
    [Theory]
    [InlineData("btnOk"), InlineData("btnClose"), InlineData("back key"), InlineData("curtain")]
    public void Every_way_out_of_a_notice_ends_it(string way)
    {
        foreach (var open in (Func<Task>[])[() => ErrorPopup.Open(ErrorType.Ad), ConnectedFailPopup.Open])
        {
            var closed = open();
            stage.Seconds(0.7);
            Assert.False(closed.IsCompleted);
            if (way == "back key") stage.Press(Key.Escape);
            else if (way == "curtain") stage.Tap(new Vector2(0, -5));
            else stage.Tap(way);
            stage.Until(() => closed.IsCompleted);
            AssertQuiet();
        }
    }

    [Fact]
    public void A_notice_may_be_opened_by_its_name_alone()
    {
        List<string> texts = [];
        foreach (var (name, type) in ((string, object?)[])
            [("ErrorPopup", null), ("ErrorPopup", ErrorType.Ad), ("ErrorPopup", null), ("ConnectedFailPopup", null)])
        {
            PopupManager.Show(name, type);
            stage.Seconds(0.5);
            // The first label of more than 10 characters is taken as the message, and just its
            // first line is compared.
            texts.Add(World.All<Label>().First(label => label.Text.Length > 10).Text.Split('\n')[0]);
            stage.Tap("btnOk");
            stage.Until(() => PopupManager.CurrentPopup == null && !PopupManager.IsChanging);
        }
        // A null type keeps the one from the opening before: the third showing expects the ad text
        // again, while the first expects the server error.
        Assert.Equal(["A server error has occurred", "The ad is currently unavailable,", "The ad is currently unavailable,",
            "Please check your internet connection"], texts);
    }
}
