namespace Zephra.Backends;

/// <summary>
/// The cloud save: stores each player's records. Only one computer at a time may change them. Another one has to take them over first, or
/// replace all of them.
/// </summary>
sealed class Sync : Service
{
    /// <summary>The reason for which a game asks for the records again.</summary>
    const string Outdated = "Unauthorized device";

    /// <summary>
    /// A game's request, with the records that it sends. The game itself chooses their new stamp, `nextUpdatedAt`, so that it recognises
    /// them later even if the answer gets lost. Of all records, it may only replace those that the player has agreed to give up: `givenUp`
    /// is their stamp.
    /// </summary>
    sealed record Request(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        Dictionary<string, string> clientData, Dictionary<string, string> maps, string givenUp)
    {
        public Request() : this("", "", "", 0, [], [], "") { }
    }

    /// <summary>
    /// A player's records, and the computer that may change them. Each change gives them a new stamp and a higher revision. The revision is
    /// also higher than the one that the game has seen, which may be ahead after a restore from a backup.
    /// </summary>
    public sealed record Game(string Device, string Stamp, DateTime LastPlayed, Dictionary<string, string> Records, int Revision = 0);

    readonly Shelf<Game> games;

    public Sync(Backend backend) : base(backend, "sync")
    {
        games = new(backend.Store, "game");
        // The computer takes over the records if it has the same ones already. Only the stamp can tell that: a copy of the game's folder
        // has the same device id.
        OnUser<Request>("/LoadDataIfNotEqual", (user, request) =>
        {
            if (games.Find(user) is not { } game) return new { result = "firstSync", reason = "" };
            bool isEqual = game.Stamp == request.lastUpdatedAt || game.Stamp == request.nextUpdatedAt;
            if (isEqual) games.Put(user, game with { Device = request.deviceId });
            var serverData = isEqual ? null : game.Records;
            bool isOwn = game.Device == request.deviceId; // whether no other computer has taken over the records
            return new
            {
                result = "success", reason = "", isEqual, isOwn, lastUpdatedAt = game.Stamp, game.Revision,
                lastPlayed = game.LastPlayed, serverData,
            };
        });
        OnUser<Request>("/UpdateDeviceId", (user, request) =>
        {
            var game = games.Find(user) ?? throw new Refusal("Invalid input");
            Check(game, request.lastUpdatedAt);
            games.Put(user, game with { Device = request.deviceId });
            return Done;
        });
        OnUser<Request>("/ReplaceDataIfNotEqual", (user, request) =>
        {
            if (games.Find(user) is { } game) Check(game, request.givenUp);
            return Save(user, request, request.clientData);
        });
        OnUser<Request>("/UpdateData", (user, request) =>
        {
            if (games.Find(user) is not { } game || game.Device != request.deviceId) throw new Refusal(Outdated);
            Check(game, request.lastUpdatedAt);
            return Save(user, request, new(request.maps.Concat(game.Records).DistinctBy(record => record.Key)));
        });
    }

    /// <summary>
    /// Refuses a request if the records have changed since the game has seen them, even by its own last request, whose answer was lost.
    /// Otherwise, the game could give two states of the records the same stamp: the player would see one at another computer, and give up
    /// the other one.
    /// </summary>
    static void Check(Game game, string seen)
    {
        if (game.Stamp != seen) throw new Refusal(Outdated);
    }

    object Save(string user, Request from, Dictionary<string, string> records)
    {
        var game = Put(user, from.deviceId, records, UtcNow, from.nextUpdatedAt, from.revision);
        return new { result = "success", reason = "", lastUpdatedAt = game.Stamp, game.Revision };
    }

    /// <summary>
    /// Stores a player's records. Without a stamp, they get a new one: the game then takes them for the records of another computer.
    /// </summary>
    public Game Put(string user, string device, Dictionary<string, string> records, DateTime lastPlayed, string stamp = "", int seen = 0)
    {
        int before = games.Find(user)?.Revision ?? 0;
        return games.Put(user,
            new(device, stamp != "" ? stamp : $"{Guid.NewGuid():N}", lastPlayed, records, Math.Max(before, seen) + 1));
    }

    public override void Forget(string user) => games.Remove(user);
}
