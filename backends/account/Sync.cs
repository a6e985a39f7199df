namespace Zephra.Backends;

/// <summary>
/// The cloud save: stores each player's records. Only one computer at a time may change single records. Another computer has to take over
/// the records first, or replace all of them.
/// </summary>
sealed class Sync : Service
{
    /// <summary>
    /// A game's request, with the records that it sends. The game itself chooses their new stamp, <paramref name="nextUpdatedAt"/>, so that
    /// it recognizes them later even if the answer gets lost. Of all records, it may only replace those that the player has agreed to give
    /// up: <paramref name="givenUp"/> is their stamp. Early versions don't tell it.
    /// </summary>
    sealed record Request(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        Dictionary<string, string> clientData, Dictionary<string, string> maps, string? givenUp)
    {
        public Request() : this("", "", "", 0, [], [], null) { }
    }

    /// <summary>
    /// A player's records, and the computer that may change them. Each change gives them a new stamp and a higher revision. The revision is
    /// also higher than the one that the game has seen, which may be ahead after a restore from a backup.
    /// </summary>
    public sealed record Game(string Device, string Stamp, DateTime LastPlayed, Dictionary<string, string> Records, int Revision = 0)
    {
        /// <summary>
        /// Whether a computer has these records already, by their stamp. The computer's id can't tell: a copy of the game's folder has the
        /// same id.
        /// </summary>
        public bool IsKnownTo(string lastUpdatedAt, string nextUpdatedAt) => Stamp == lastUpdatedAt || Stamp == nextUpdatedAt;
    }

    readonly Shelf<Game> games;

    public Sync(Backend backend) : base(backend, "sync")
    {
        games = new(backend.Store, "game");
        OnUser<Request>("/LoadDataIfNotEqual", (user, request) =>
        {
            if (games.Find(user) is not { } game) return new { result = "firstSync", reason = "" };
            bool isEqual = game.IsKnownTo(request.lastUpdatedAt, request.nextUpdatedAt);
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
            if (games.Find(user) is not { } game) throw new Refusal("Invalid input");
            bool isSeen = request.lastUpdatedAt == "" || game.IsKnownTo(request.lastUpdatedAt, request.nextUpdatedAt);
            if (!isSeen) throw new Refusal("Unauthorized device");
            games.Put(user, game with { Device = request.deviceId });
            return Done;
        });
        OnUser<Request>("/ReplaceDataIfNotEqual", (user, request) =>
        {
            if (request.givenUp is { } stamp && games.Find(user)?.IsKnownTo(stamp, request.nextUpdatedAt) == false)
                throw new Refusal("Unauthorized device");
            return Save(user, request, request.clientData);
        });
        OnUser<Request>("/UpdateData", (user, request) =>
        {
            if (games.Find(user) is not { } game || game.Device != request.deviceId
                || !game.IsKnownTo(request.lastUpdatedAt, request.nextUpdatedAt)) throw new Refusal("Unauthorized device");
            return Save(user, request, new(request.maps.Concat(game.Records).DistinctBy(record => record.Key)));
        });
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
            new(device, stamp != "" ? stamp : Guid.NewGuid().ToString("N"), lastPlayed, records, Math.Max(before, seen) + 1));
    }

    public override void Forget(string user) => games.Remove(user);
}
