/*
 * Restarts one player's game while one service after another fails, and compares the player with
 * the state before. The flow first creates a team and, in some cases, signs in; then each service
 * fails once for a single request and once for a minute. The same player goes through all rounds,
 * so a loss in one round would still show in the next.
 */
using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// <summary>
/// A service fails at the game's start, once or for a minute. Afterwards, the player still has their account, team and items.
/// </summary>
public sealed class ServiceTroubleTests : TestServices
{
    /// <summary>
    /// A tuple is compared by its values, so a single assertion covers the account, team, sign-in,
    /// level and coins.
    /// </summary>
    static (string? User, string Team, bool, int, int) Player => (KaironHelper.UserId, TeamDBController.Instance.TeamData.UId,
        KaironHelper.IsSocialLoggedIn, Root.Data.gameData.LevelNumber, Coins);

    [Theory]
    [InlineData(Fault.Refusing, true)]
    [InlineData(Fault.Closed, false)]
    [InlineData(Fault.Lying, true)]
    [InlineData(Fault.Cut, false)]
    public void Nothing_of_a_player_is_lost(Fault fault, bool isSignedIn)
    {
        var flow = new GameFlow(cleared: 30);
        flow.Stage.Until(() => LoadingHandler.IsInitSyncComplete && KaironHelper.IsReady);
        flow.Stage.Until(TeamDBController.Instance.CreateMyTeamAsync("Kite Club", "We fly.", 12, 0, isClosed: true));
        App.Browse = page => ChooseIn(page, "marisol");
        if (isSignedIn) Assert.Equal(LoginResult.Success, flow.Stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE)));
        var player = Player;
        Assert.NotEqual("", player.Team);
        foreach (string service in Backend.Names)
            foreach (int requests in (int[])[1, int.MaxValue])
            {
                (Backend.Faults[service], Backend.Faults.Left) = (fault, requests);
                // The fault is set before the restart, so that the very first requests meet it.
                flow.Restart();
                flow.Stage.Seconds(requests == 1 ? 1 : 60);
                Backend.Faults.Mend();
                flow.Stage.Until(() => KaironHelper.IsReady && LoadingHandler.IsInitSyncComplete
                    && TeamDBController.Instance.HasTeam, atMost: 90);
                // The service is part of both sides, so a failure names it.
                Assert.Equal((service, player), (service, Player));
                Assert.False(LostAccount.IsToTell);
            }
    }
}
