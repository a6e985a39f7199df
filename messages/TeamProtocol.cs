using Zephra;

namespace QarthModule.TeamRef;

/// <summary>
/// The calls to the functions that register players and find them, and their answers. All calls are sent inside of an
/// <see cref="EntryReq"/>.
/// </summary>
public static class TeamProtocol
{
    public sealed record EntryReq(string? UserId, string? TestDBName, string? Api, byte[] Data) : CloudQuestion<EntryResp>("/app_v5/entry");

    /// <summary>
    /// The answer to an <see cref="EntryReq"/>. The fields with "State" or "Table" in their names belong to events of the studio's other
    /// games.
    /// </summary>
    public sealed record EntryResp(ErrorCode Error, byte[]? Data = null, byte[]? CurrStarRushState = null,
        byte[]? UserStarRushTable = null, byte[]? TeamChestState = null, byte[]? TeamRushState = null, long TimeDiff = 0);

    public sealed record CreateUserReq(string? Uid, string? Name) : EntryQuestion<Done>("Team/createUser");

    public sealed record GetUserReq(string? Uid) : EntryQuestion<GetUserResp>("Team/getUser");

    public sealed record GetUsersReq(string[] Uids) : EntryQuestion<GetUsersResp>("Team/getUsers");

    /// <summary>
    /// Marks a player as connected, until their game loses its connection to the realtime database (see src/account/database).
    /// </summary>
    public sealed record SetConnectedReq(string? UserId) : EntryQuestion<SetConnectedResp>("Team/setConnected");

    public sealed record DeleteUserReq(string? UserId) : EntryQuestion<Done>("Common/deleteUser");

    public sealed record Done;

    public sealed record GetUserResp(string? Name, string? UId, string? TeamId, string? PendingTeamId, bool IsFirstJoinRewarded,
        int NameChangeCount, GivenReward[] Rewards);

    public sealed record GivenReward(string? UId, RewardType Type, int Count, long ReceiveTime, string? Sender);

    public sealed record GetUsersResp(UserSimpleInfo[] Users);

    public sealed record UserSimpleInfo(string? Name);

    public sealed record SetConnectedResp(string? ConnectedRefPath);
}
