namespace Zephra.Backends.Tests;

public class SharedSignInTests : TwoComputers
{
    /// <summary>Before there were passwords, anybody could sign in as the same sample person, and get this player's save.</summary>
    [Fact]
    public void Who_was_signed_in_when_shared_services_began_to_ask_for_passwords_keeps_his_account()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        RestartServices(areShared: true);
        Begin();
        Assert.Equal((user, At(11, First), false), (KaironHelper.UserId, Game, KaironHelper.IsSocialLoggedIn));

        App.Browse = static page => FillIn(page, ("name", "Ann"), ("password", "kites and storms"), ("new", "1"));
        Assert.Equal((LoginResult.Success, user), (SignIn(), KaironHelper.UserId));
        Use(Second);
        answer = ResolveDataConflictResult.SelectServer;
        App.Browse = static page => FillIn(page, ("name", "Ann"), ("password", "kites and storms"));
        SignIn();
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
    }
}
