/*
 * Checks, against services restarted as shared, that an account made with a name and password
 * leads a second computer to the same user and game.
 */
namespace Zephra.Backends.Tests;

public sealed class SharedSignInTests : TwoComputers
{
    [Fact]
    public void A_password_lets_a_player_go_on_at_another_computer()
    {
        RestartServices(areShared: true);
        App.Browse = page => FillIn(page, ("name", "Ann"), ("password", "kites and storms"), ("new", "1"));
        Play(11, First);
        Assert.Equal(LoginResult.Success, SignIn());
        // Read before the switch, to compare with the second computer's user.
        string user = KaironHelper.UserId!;
        Use(Second);
        answer = ResolveDataConflictResult.SelectServer;
        SignIn();
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
    }
}
