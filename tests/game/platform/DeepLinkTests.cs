/*
 * Checks that a link with the game's own scheme is taken apart and may set the user level, in
 * development builds only; Dispose clears the static link and level.
 */
namespace Zephra.Game.Tests;

public sealed class DeepLinkTests : IDisposable
{
    public void Dispose()
    {
        App.Link = "";
        Profile.OwnUserLv = 0;
    }

    [Theory]
    [InlineData("zephra-wexa://open?UserLv=8388608&from=mail&from=news", "open", "8388608 mail,news", true)]
    [InlineData("zephra-wexa://open?UserLv=all", "open", "all", false)]
    [InlineData("other://open?UserLv=8388608", null, null, false)]
    [InlineData("", null, null, false)]
    public void A_link_that_starts_the_game_says_what_a_developer_may(string link, string? host, string? values, bool isUsable)
    {
        _ = new Stage();
        App.Link = link;
        (string?, string?) heard = default;
        // A parameter that occurs twice arrives as one value, joined by a comma. For other links
        // the callback isn't called and "heard" stays null.
        Assert.Equal(host != null, DeepLinkReceiver.CallIfActivated((to, parameters) => heard = (to, string.Join(' ', parameters.Values))));
        Assert.Equal((host, values), heard);
        ControlCenter.Register();
        Assert.Equal(isUsable && Define.IS_DEVELOP, Profile.IsEchoInput); // players can't switch this on
    }
}
