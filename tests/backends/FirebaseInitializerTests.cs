/*
 * Checks when FirebaseInitializer lets its token, messages and waiting actions through. The
 * constructor subscribes before any test starts the platform, so the shared list keeps everything
 * that arrives, in the order of its arrival.
 */
namespace Zephra.Backends.Tests;

public sealed class FirebaseInitializerTests : TestServices
{
    readonly List<string> heard = [];

    public FirebaseInitializerTests()
    {
        FirebaseInitializer.BeforeSceneLoad();
        FirebaseInitializer.OnTokenReceived += heard.Add;
        FirebaseInitializer.OnMessageReceived += sent => heard.Add($"{sent.NotificationTitle}: {sent.Data["item"]}");
    }

    [Fact]
    public void What_needs_the_line_waits_until_it_is_open()
    {
        FirebaseInitializer.InvokeWithInitSafety(() => heard.Add("early"));
        Stage.Until(Platform.InitAsync());
        // InitAsync ends before the line is open, so not even the token may have been heard here.
        Assert.Equal((false, 0), (FirebaseInitializer.FinishedCheckFirebase, heard.Count));
        Stage.Seconds(1);
        FirebaseInitializer.InvokeWithInitSafety(() => heard.Add("late"));
        Assert.True(FirebaseInitializer.CheckAndFixedFirebase);
        // The token comes before the action that waited, and "late" runs at once, as no frame
        // passes before this check.
        Assert.Equal([Profile.VID, "early", "late"], heard);
    }

    [Fact]
    public void Messages_may_wait_until_the_game_wants_to_send_some()
    {
        Platform.AutoPushPermission = false;
        Login();
        Stage.Until(Platform.InitAsync());
        Post("/controlcentre/send", new { title = "Hello", item = "hammer", amount = "1" });
        Stage.Seconds(3);
        // Drops what came before permission, so only a message that was held back can follow.
        heard.Clear();
        Platform.ShowPushPermission();
        Stage.Until(() => heard.Count > 0);
        Assert.Equal(["Hello: hammer"], heard);
    }
}
