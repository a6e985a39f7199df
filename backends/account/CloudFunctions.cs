using System.Text.Json.Nodes;
using Zephra.Engine;

namespace Zephra.Backends;

/// The functions behind the game's one entry: who is behind an id.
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

    public CloudFunctions(Backend home) : base(home, "app_v5") =>
        OnMessage<EntryReq>("/entry", (_, request) => request.Api switch
        {
            "Team/getUsers" => GetUsers(FlatMessage.Read<GetUsersReq>(request.Data).Uids),
            _ => new EntryResp(ErrorCode.NotExistFunction),
        });

    EntryResp GetUsers(string[] ids) => ids.Length > MostUsers ? new(ErrorCode.InappropriateParameter)
        : new(ErrorCode.None, FlatMessage.Write(new GetUsersResp([.. ids.Select(id => new UserSimpleInfo(NameOf(id)))])));

    /// Of a player, or of one of the world's people; null for strangers.
    public string? NameOf(string id) => Home.World.Find(id)?.Name
        ?? (Home.Get<Tree>().Read($"user_list/{id.Replace("/", "")}/name/") is JsonValue value && value.TryGetValue(out string? name) ? name : null);
}
