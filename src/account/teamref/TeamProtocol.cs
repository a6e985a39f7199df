/*
 * Pairs each request to a server function with the type of its answer: a request record holds the
 * arguments and hands the function's path to `EntryCall`, whose type argument is the answer.
 * `ToUser` then turns the answer about one player into a `User`.
 */
namespace QarthModule.TeamRef;

/// <summary>What the functions are asked about players, and what they answer.</summary>
static class TeamProtocol
{
    public sealed record CreateUserReq(string Uid, string Name) : EntryCall<Done>("Team/createUser");

    public sealed record GetUserReq(string Uid) : EntryCall<GetUserResp>("Team/getUser");

    public sealed record GetUsersReq(string[] Uids) : EntryCall<GetUsersResp>("Team/getUsers");

    /// <summary>The player counts as connected until his line to the database ends.</summary>
    public sealed record SetConnectedReq(string UserId) : EntryCall<SetConnectedResp>("Team/setConnected");

    public sealed record DeleteUserReq(string UserId) : EntryCall<Done>("Common/deleteUser");

    public sealed record Done;

    public sealed record GetUserResp(string? Name, string? UId, string? TeamId, string? PendingTeamId, bool IsFirstJoinRewarded,
        int NameChangeCount, GivenReward[] Rewards);

    /// <summary>
    /// `UId` identifies the reward, not a player: it becomes the key in `User.Rewards`.
    /// </summary>
    public sealed record GivenReward(string? UId, RewardType Type, int Count, long ReceiveTime, string? Sender);

    public sealed record GetUsersResp(UserSimpleInfo[] Users);

    /// <summary>
    /// Carries no id, so an entry alone doesn't tell which of the requested `Uids` it belongs to.
    /// </summary>
    public sealed record UserSimpleInfo(string? Name);

    public sealed record SetConnectedResp(string? ConnectedRefPath);

    /// <summary>
    /// Missing texts become empty, as `User` holds no nulls there. `ToDictionary` throws on a
    /// repeated key, so `DistinctBy` first keeps one reward per id: of two with id "a", the earlier
    /// stays. The setter of `User.Rewards` then drops those of type `None`.
    /// </summary>
    public static User ToUser(this GetUserResp answer) => new()
    {
        Name = answer.Name ?? "", UId = answer.UId ?? "", TeamId = answer.TeamId ?? "", PendingTeamId = answer.PendingTeamId ?? "",
        IsFirstJoinRewarded = answer.IsFirstJoinRewarded, NameChangeCount = answer.NameChangeCount,
        Rewards = answer.Rewards.DistinctBy(reward => reward.UId)
            .ToDictionary(reward => reward.UId ?? "", reward => new Reward(reward.Type, reward.Count, reward.ReceiveTime, reward.Sender)),
    };
}
