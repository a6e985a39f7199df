using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Backends.Tests;

/// <summary>Something breaks between two steps of a sign-in or a sync. Each save must stay whole.</summary>
public sealed class MixedGamesTests : TwoComputers
{
    /// <summary>
    /// A sample of all cases. The connection breaks at one of the steps, before or after the request, and the game goes on or is killed
    /// there.
    /// </summary>
    public static TheoryData<string, Choice, int, Fault, bool> Breaks() => [.. AllBreaks().Where((_, i) => i % 7 == 0)];

    public static IEnumerable<(string Way, Choice Choice, int Step, Fault Fault, bool IsKilled)> AllBreaks() =>
        from way in ((string Name, Choice Choice, int Steps)[])
        [
            ("sign in", Choice.SelectServer, 6), ("sign in", Choice.SelectClient, 6),
            ("sync", Choice.SelectServer, 3), ("sync", Choice.SelectClient, 3),
        ]
        from step in Enumerable.Range(1, way.Steps)
        from fault in (Fault[])[Fault.Cut, Fault.Lost]
        from isKilled in (bool[])[false, true]
        select (way.Name, way.Choice, step, fault, isKilled);

    /// <summary>
    /// Runs all cases. Run this test after changes to how accounts and records are created and deleted: dotnet test ... -- --explicit only.
    /// </summary>
    [Fact(Explicit = true)]
    public void Two_games_are_never_mixed_whatever_breaks()
    {
        foreach (var (way, choice, step, fault, isKilled) in AllBreaks())
        {
            using var player = new MixedGamesTests();
            player.Two_games_are_never_mixed(way, choice, step, fault, isKilled);
        }
    }

    [Theory]
    [MemberData(nameof(Breaks))]
    public void Two_games_are_never_mixed(string way, Choice choice, int step, Fault fault, bool isKilled)
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!, social = Path.Combine(Folders.Data, "credentials", "GO_LB_INFO");
        Use(Second);
        File.Copy(social, Path.Combine(Folders.Data, "credentials", "GO_LB_INFO"));
        Play(20, Second);
        if (way != "sign in")
        {
            answer = Choice.SelectServer;
            SignIn();
            Backend.Faults[""] = Fault.Cut;
            Play(20, Second);
            Backend.Faults.Mend();
            Use(First);
            Play(12, First);
            Use(Second, willSync: false);
        }
        answer = choice;
        Preferences.Flush();
        Backend.Faults.Begin(step, fault);
        var going = way == "sign in" ? KaironHelper.SocialLogin(Network.GOOGLE) : (Task)MirraneHelper.Sync();
        // The game isn't told when the browser has failed, and waits for some minutes.
        Stage.Until(() => going.IsCompleted || isKilled && Backend.Faults[""] != Fault.None, atMost: 700);
        if (isKilled) Kill();
        else Settle();
        Backend.Faults.Mend();
        StartWithoutPages();
        (int, int, int)[] whole = [At(11, First), At(12, First), At(20, Second)];
        Assert.Contains(Game, whole);
        Assert.Equal(Game, OnServer(KaironHelper.UserId!));
        Assert.Contains(OnServer(user), whole);
        if (choice == Choice.SelectServer) Assert.Equal(First, OnServer(user).Item3 % 100);
    }
}
