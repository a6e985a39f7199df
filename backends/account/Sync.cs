namespace Zephra.Backends;

/// <summary>Keeps each player's records. One computer at a time may change them: the one that has had them last.</summary>
sealed class Sync : Service
{
    /// <summary>
    /// A change of the records that its sender has seen at a certain stamp counts only while they still have it. The sender also says which
    /// stamp they get then: he knows them by it even if he never hears the answer.
    /// </summary>
    sealed record Request(string deviceId, string lastUpdatedAt, string nextUpdatedAt, string? serverUpdatedAt, int revision,
        Dictionary<string, string> clientData, Dictionary<string, string> maps)
    {
        public Request() : this("", "", "", null, 0, [], []) { }
    }

    /// <summary>So many stamps are remembered that the records had before.</summary>
    const int MostStamps = 30;

    /// <summary>
    /// The records with the computer that has them now. Each change gives them another stamp, and a higher revision than any computer has
    /// seen, also where this disk was put back meanwhile.
    /// </summary>
    public sealed record Game(string Device, string Stamp, DateTime LastPlayed, Dictionary<string, string> Records, int Revision = 0,
        string[]? Former = null)
    {
        /// <summary>The computer's id says nothing: it travels with a copy of the game's folder.</summary>
        public bool IsKnownTo(string lastUpdatedAt, string nextUpdatedAt) => Stamp == lastUpdatedAt || Stamp == nextUpdatedAt;
    }

    readonly Shelf<Game> games;

    public Sync(Backend home) : base(home, "sync")
    {
        games = new(home.Store, "game");
        OnUser<Request>("/LoadDataIfNotEqual", (user, request) =>
        {
            if (games.Find(user) is not { } game) return new { result = "firstSync", reason = "" };
            bool isEqual = game.IsKnownTo(request.lastUpdatedAt, request.nextUpdatedAt);
            if (isEqual) games.Put(user, game with { Device = request.deviceId });
            var serverData = isEqual ? null : game.Records;
            // The sender's last change has arrived, though he never heard that, and somebody has gone on from it.
            bool isFormer = game.Former?.Contains(request.nextUpdatedAt) == true;
            bool isOwn = game.Device == request.deviceId; // nobody has gone on elsewhere
            return new
            {
                result = "success", reason = "", isEqual, isFormer, isOwn, lastUpdatedAt = game.Stamp, game.Revision,
                lastPlayed = game.LastPlayed, serverData,
            };
        });
        OnUser<Request>("/UpdateDeviceId", (user, request) =>
        {
            if (games.Find(user) is not { } game) throw new Refusal("Invalid input");
            Check(game, request);
            games.Put(user, game with { Device = request.deviceId });
            return Done;
        });
        OnUser<Request>("/ReplaceDataIfNotEqual", (user, request) =>
        {
            Check(games.Find(user), request);
            return Save(user, request, request.clientData);
        });
        OnUser<Request>("/UpdateData", (user, request) =>
        {
            if (games.Find(user) is not { } game || game.Device != request.deviceId
                || !game.IsKnownTo(request.lastUpdatedAt, request.nextUpdatedAt)) throw new Refusal("Unauthorized device");
            return Save(user, request, new(request.maps.Concat(game.Records).DistinctBy(record => record.Key)));
        });
    }

    static void Check(Game? game, Request request)
    {
        if (request.serverUpdatedAt is { } seen && seen != (game?.Stamp ?? "")) throw new Refusal("somebody was faster");
    }

    object Save(string user, Request from, Dictionary<string, string> records)
    {
        var game = Put(user, from.deviceId, records, UtcNow, from.nextUpdatedAt, from.revision);
        return new { result = "success", reason = "", lastUpdatedAt = game.Stamp, game.Revision };
    }

    /// <summary>As if the player had played it at another computer.</summary>
    public Game Put(string user, string device, Dictionary<string, string> records, DateTime lastPlayed, string stamp = "", int seen = 0)
    {
        var before = games.Find(user);
        string[] former = before == null ? [] : [.. (before.Former ?? []).Append(before.Stamp).TakeLast(MostStamps)];
        return games.Put(user, new(device, stamp != "" ? stamp : Guid.NewGuid().ToString("N"), lastPlayed, records,
            Math.Max(before?.Revision ?? 0, seen) + 1, former));
    }

    public override void Forget(string user) => games.Remove(user);
}
