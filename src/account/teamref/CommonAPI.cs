using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

public static class CommonAPI
{
    /// <summary>Nobody knows the player by his id any more.</summary>
    public static async Task<bool> RequestDeleteUser(string userId) =>
        (await CloudFunctions.Ask(new DeleteUserReq(userId))).Trouble == Trouble.None;
}
