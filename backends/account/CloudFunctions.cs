using System.Text.Json.Nodes;
using Zephra.Engine;

namespace Zephra.Backends;

/// The functions behind the game's one entry: who is behind an id, until he wants that forgotten.
sealed class CloudFunctions : Service
{
    const int MostUsers = 100;

    enum ErrorCode : short { None, NotExistFunction = 203, InappropriateParameter = 204 }

    sealed record EntryReq(string? UserId, string? TestDBName, string? Api, byte[] Data);

    /// The states are those of events that the game doesn't have.
    sealed record EntryResp(ErrorCode Error, byte[]? Data = null, byte[]? State1 = null, byte[]? State2 = null, byte[]? State3 = null,
        byte[]? State4 = null, long TimeDiff = 0);

    sealed record GetUsersReq(string[] Uids);

    sealed record GetUsersResp(UserSimpleInfo[] Users);

    sealed record UserSimpleInfo(string? Name);

    sealed record DeleteUserReq(string? UserId);

    public CloudFunctions(Backend home) : base(home, "app_v5") =>
        OnMessage<EntryReq>("/entry", (user, request) => request.Api switch
        {
            "Common/deleteUser" => DeleteUser(user, FlatMessage.Read<DeleteUserReq>(request.Data).UserId),
            "Team/getUsers" => GetUsers(FlatMessage.Read<GetUsersReq>(request.Data).Uids, request.TestDBName),
            _ => new EntryResp(ErrorCode.NotExistFunction),
        });

    EntryResp DeleteUser(string user, string? id)
    {
        if (id != user) return new(ErrorCode.InappropriateParameter);
        Home.Get<Tree>().Forget(user);
        return new(ErrorCode.None);
    }

    EntryResp GetUsers(string[] ids, string? place) => ids.Length > MostUsers ? new(ErrorCode.InappropriateParameter)
        : new(ErrorCode.None, FlatMessage.Write(new GetUsersResp([.. ids.Select(id => new UserSimpleInfo(NameOf(id, place)))])));

    /// Of a player, or of one of the world's people; null for strangers.
    string? NameOf(string id, string? place)
    {
        if (Home.World.Find(id) is { } person) return person.Name;
        string path = $"{place}/user_list/{id.Replace("/", "")}/name/".TrimStart('/');
        return Home.Get<Tree>().Read(path) is JsonValue value && value.TryGetValue(out string? name) ? name : null;
    }
}
