namespace Zephra.Backends;

/// <summary>
/// Keeps what players have won until their game has handed it out.
/// <code>POST /exchangeReward_v2/give {"userId": "...", "reason": "goldencup", "items": [{"itemId": "coin", "count": 50}]}</code>
/// </summary>
sealed class RewardExchange : Service
{
    public sealed record Item(string itemId, int count);

    /// <summary>The place names the developers' database in which it was won, if it was in one.</summary>
    public sealed record Gift(string userId, string reason, Item[] items, string? place = null)
    {
        public Gift() : this("", "", []) { }
    }

    sealed record CheckRewardsReq(string? appName, string? testDBName, string? userId);

    sealed record CheckRewardsResp(Reward[] rewards);

    sealed record Reward(string uid, bool withoutPopup, string title, string message, string reason, Item[] items);

    sealed record ConsumeRewardReq(string? appName, string? testDBName, string? userId, string? rewardUId);

    sealed record ConsumeRewardResp;

    readonly Shelf<Gift> gifts;

    public RewardExchange(Backend home) : base(home, "exchangeReward_v2")
    {
        gifts = new(home.Store, "reward");
        OnMessage<CheckRewardsReq>("/checkRewards", (user, request) => new CheckRewardsResp([.. gifts.All
            .Where(gift => gift.Value.userId == user && (gift.Value.place ?? "") == (request.testDBName ?? ""))
            .OrderBy(gift => gift.Key, StringComparer.Ordinal)
            .Select(gift => new Reward(gift.Key, false, "", "", gift.Value.reason, gift.Value.items))]));
        OnMessage<ConsumeRewardReq>("/startConsumeReward", (user, request) =>
        {
            Find(user, request);
            return new ConsumeRewardResp();
        });
        OnMessage<ConsumeRewardReq>("/endConsumeReward", (user, request) =>
        {
            gifts.Remove(Find(user, request));
            return new ConsumeRewardResp();
        });
        OnLocal<Gift>("/give", gift =>
        {
            Give(gift);
            return new { result = "success" };
        });
    }

    /// <summary>
    /// In the order of giving. What can be won only once has an id of its own: by that its player's game knows it, should it be given
    /// again.
    /// </summary>
    public void Give(Gift gift, string? id = null) => gifts.Put(id ?? Guid.CreateVersion7().ToString("N"), gift);

    public override void Forget(string user)
    {
        foreach (var (id, _) in gifts.All.Where(gift => gift.Value.userId == user).ToArray()) gifts.Remove(id);
    }

    string Find(string user, ConsumeRewardReq request) =>
        request.rewardUId is { } id && gifts.Find(id)?.userId == user ? id : throw new Refusal("no such reward");
}
