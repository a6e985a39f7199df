/*
 * Constructs the services around one shared Backend, and passes a service that another one needs
 * into that one's constructor, so the needed one has to exist first.
 */
namespace Zephra.Backends;

/// <summary>Lists all services. Their folders are named like those of the game's parts that use them.</summary>
static class Services
{
    /// <summary>
    /// Builds new instances at each call, so the objects from two calls are distinct, though they
    /// share the backend.
    /// </summary>
    public static Service[] All(Backend backend)
    {
        // Held in a variable because StarLeague must get the same Tree that the list returns, not
        // a second one.
        var tree = new Tree(backend);
        // Likewise one object in two places: an entry of its own, and an argument of Teams.
        var teamChat = new TeamChat(backend);
        return
        [
            new Developer(backend),
            new Sheets(backend),
            new Time(backend),
            new Leaderboards(backend),
            teamChat,
            new Teams(backend, teamChat),
            new Logs(backend),
            new Collector(backend, "events"),
            new Collector(backend, "attribution"),
            new Login(backend),
            new SocialNetwork(backend),
            new Sync(backend),
            new ControlCentre(backend),
            new AnonymousSignIn(backend),
            tree,
            new RemoteConfig(backend),
            new Releases(backend),
            new PlayerRegistry(backend),
            new RewardExchange(backend),
            new HelpDesk(backend),
            new GiftInbox(backend),
            new StarLeague(backend, tree),
            new ChampionsLeague(backend),
            new Race(backend),
        ];
    }
}
