/*
 * Deletes a player through CloudFunctions.Ask; a refusal gives false, just like a failed
 * connection.
 */
using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

public static class CommonAPI
{
    /// <summary>Deletes the player from the registry.</summary>
    public static async Task<bool> RequestDeleteUser(string userId) =>
        (await CloudFunctions.Ask(new DeleteUserReq(userId))).Trouble == Trouble.None;
}
