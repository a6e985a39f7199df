using Zephra;

namespace QarthModule.ExchangeReward;

/// <summary>
/// The calls with which the game fetches what a player has won. The game confirms each reward twice: before it hands the reward out, and
/// after.
/// </summary>
public static class ExchangeRewardProtocol
{
    const string Root = "/exchangeReward_v2/";

    public sealed record CheckRewards(string? appName, string? testDBName, string? userId) : CloudQuestion<Rewards>(Root + "checkRewards");

    public sealed record StartConsumeReward(string? appName, string? testDBName, string? userId, string? rewardUId)
        : CloudQuestion<Done>(Root + "startConsumeReward");

    public sealed record EndConsumeReward(string? appName, string? testDBName, string? userId, string? rewardUId)
        : CloudQuestion<Done>(Root + "endConsumeReward")
    {
        public override bool SavesFirst => true;
    }

    public sealed record Rewards(Reward[] rewards);

    public sealed record Reward(string? uid, bool withoutPopup, string? title, string? message, string? reason, Item[] items);

    public sealed record Item(string? itemId, int count);

    public sealed record Done;
}
