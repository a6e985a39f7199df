/*
 * Builds the services around one Backend and passes shared instances to the constructors that need
 * them, while services such as ControlCentre look others up through Backend.Get.
 */
namespace Zephra.Backends;

/// <summary>Lists all services. Their folders are named like those of the game's parts that use them.</summary>
static class Services
{
    /// <summary>
    /// Each call constructs a new set, and Collector is in it twice, told apart by its second
    /// argument.
    /// </summary>
    public static Service[] All(Backend home)
    {
        // Kept in a variable so that StarLeague works with the very instance that is returned in
        // the list.
        var tree = new Tree(home);
        // Teams likewise gets the listed instance, not a second one.
        var teamChat = new TeamChat(home);
        return
        [
            new Developer(home),
            new Sheets(home),
            new Time(home),
            new Leaderboards(home),
            teamChat,
            new Teams(home, teamChat),
            new Logs(home),
            new Collector(home, "events"),
            new Collector(home, "attribution"),
            new Login(home),
            new SocialNetwork(home),
            new Sync(home),
            new ControlCentre(home),
            new AnonymousSignIn(home),
            tree,
            new RemoteConfig(home),
            new Releases(home),
            new PlayerRegistry(home),
            new RewardExchange(home),
            new HelpDesk(home),
            new GiftInbox(home),
            new StarLeague(home, tree),
            new ChampionsLeague(home),
            new Race(home),
        ];
    }
}
