using UserNickNameManager = Zephra.UserNickNameManager;

namespace QarthModule.TeamRef;

/// Tells players by their ids what others are called, and others what the player is called.
public static class TeamDBController
{
    internal sealed record GetUsersReq(string[] Uids) : EntryCall<GetUsersResp>("Team/getUsers");

    internal sealed record GetUsersResp(UserSimpleInfo[] Users);

    internal sealed record UserSimpleInfo(string? Name);

    internal sealed record DeleteUserReq(string UserId) : EntryCall<Done>("Common/deleteUser");

    internal sealed record Done;

    sealed record User(string? name, int name_change_count);

    static User? myData;

    static TeamDBController() => PlayerState.Forgotten += static () => myData = null;

    static string MyPath => $"{LoadingHandler.TestDBName}/user_list/{KaironHelper.UserId}".TrimStart('/');

    /// Once, when the game starts.
    public static void Register() => UserNickNameManager.Add(UserNickNameManager.Keeper.TeamDatabase, new(() => myData?.name, ChangeName));

    /// After the login.
    public static async Task Initialize() => myData = (await Database.Read<User>(MyPath)).Value;

    /// A name for each id, null where it isn't known.
    public static async Task<string?[]> GetUsers(IReadOnlyCollection<string> ids)
    {
        var users = ids.Count > 0 ? (await Server.Ask(new GetUsersReq([.. ids]))).Value?.Users ?? [] : [];
        return [.. ids.Select((_, i) => i < users.Length ? users[i].Name : null)];
    }

    /// Nobody knows the player by his id any more.
    public static async Task<bool> RequestDeleteUser()
    {
        bool isGone = (await Server.Ask(new DeleteUserReq(KaironHelper.UserId!))).Trouble == Trouble.None;
        if (isGone) myData = null;
        return isGone;
    }

    static async Task<bool> ChangeName(string name)
    {
        var changed = await Database.Change<User>(MyPath, known => new(name, (known?.name_change_count ?? 0) + 1));
        if (changed.IsGood) myData = changed.Value;
        return changed.IsGood;
    }
}
