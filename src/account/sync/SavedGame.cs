namespace Zephra;

/// One of the player's games by its records, and when it was played last.
public sealed record SavedGame(IReadOnlyDictionary<string, BaseUserData> Records, DateTime? LastPlayed)
{
    UserGameData? Game => Records.GetValueOrDefault("gamedata") as UserGameData;

    public int Level => Game == null ? 0 : Game.lastLevelIndex + 1;
    public int Stars => Game?.starCounts?.Sum(stars => Math.Max(0, stars)) ?? 0;
    public int Coins => (Records.GetValueOrDefault("walletdata") as UserWalletData)?.GetCount("coin") ?? 0;

    /// Without these it's no game to go on with.
    public bool IsWhole => Records.ContainsKey("gamedata") && Records.ContainsKey("walletdata");

    /// A record that only one of them has makes a difference.
    public bool IsSameAs(SavedGame server) => Records.Count == server.Records.Count
        && Records.All(record => server.Records.TryGetValue(record.Key, out var other) && record.Value.Equals(other));

    /// As players say it, on the device's clock.
    public Phrase? WhenPlayed => LastPlayed?.ToLocalTime() is not { } time ? null : (Clock.Now.Date - time.Date).Days switch
    {
        <= 0 => new("Today, {0}", $"{time:HH:mm}"),
        1 => new("Yesterday, {0}", $"{time:HH:mm}"),
        < 14 and var days => new("{0} days ago", days),
        var days => new("{0} weeks ago", days / 7),
    };
}
