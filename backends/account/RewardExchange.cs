using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra.Backends;

/// <summary>
/// Stores the items that players have won until their games have handed them out.
/// <code>POST /exchangeReward_v2/give  {"userId": "...", "reason": "goldencup", "items": [{"itemId": "coin", "count": 50}]}</code>
/// </summary>
sealed class RewardExchange : Service
{
    /// <summary>
    /// Items that a player has won. `place` names the developers' database in which they were won. It's null for the players' own database.
    /// </summary>
    public sealed record Gift(string userId, string reason, Item[] items, string? place = null)
    {
        public Gift() : this("", "", []) { }
    }

    readonly Shelf<Gift> gifts;

    public RewardExchange(Backend backend) : base(backend, "exchangeReward_v2")
    {
        gifts = new(backend.Store, "reward", gift => gift.userId);
        OnQuestion((string user, CheckRewards request) => new Rewards([.. gifts.Of(user)
            .Where(gift => (gift.Value.place ?? "") == (request.testDBName ?? ""))
            .Select(gift => new Reward(gift.Key, false, "", "", gift.Value.reason, gift.Value.items))]));
        OnQuestion((string user, StartConsumeReward request) =>
        {
            Find(user, request.rewardUId);
            return new Done();
        });
        OnQuestion((string user, EndConsumeReward request) =>
        {
            gifts.Remove(Find(user, request.rewardUId));
            return new Done();
        });
        OnDeveloperCommand<Gift>("/give", gift => Give(gift));
    }

    /// <summary>
    /// Stores a reward until the player's game has handed it out. A reward that can be won only once needs a fixed id, by which the game
    /// recognises it if it's stored again. Other rewards get an id that begins with the time, so games get them in the order of storing.
    /// </summary>
    public void Give(Gift gift, string? id = null) => gifts.Put(id ?? $"{Guid.CreateVersion7():N}", gift);

    public override void Forget(string user)
    {
        foreach (var (id, _) in gifts.Of(user)) gifts.Remove(id);
    }

    string Find(string user, string? id) => id != null && gifts.Find(id)?.userId == user ? id : throw new Refusal("no such reward");
}
