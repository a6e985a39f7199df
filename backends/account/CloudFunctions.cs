/*
 * Answers requests to one address, "/entry", by calling the function that the request names in
 * Api. The request's Data is itself a message, which is decoded into the record of the chosen
 * function; the answer travels the same way, packed into an EntryResp beside an error code.
 * Players' entries are JSON objects in the Tree, at a path made of the database's name and the
 * player's id. Functions that act for a player compare the id in the message with the caller's,
 * while lookups take any id.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The functions behind the game's one entry: who is behind an id, until he wants that forgotten.</summary>
sealed class CloudFunctions : Service
{
    const int MostUsers = 100, LongestName = 100;

    /// <summary>How the ids of players end who only exist for developers, in their test databases.</summary>
    const string DummyEnd = "_dummy";

    enum ErrorCode : short { None, NotExistFunction = 203, InappropriateParameter = 204, AlreadyExistUID = 301, NotExistUserID = 306 }

    /// <summary>
    /// The functions take the caller from OnMessage, not from UserId. TestDBName selects the
    /// database and reaches them as `place`.
    /// </summary>
    sealed record EntryReq(string? UserId, string? TestDBName, string? Api, byte[] Data);

    /// <summary>The states are those of events that the game doesn't have.</summary>
    sealed record EntryResp(ErrorCode Error, byte[]? Data = null, byte[]? State1 = null, byte[]? State2 = null, byte[]? State3 = null,
        byte[]? State4 = null, long TimeDiff = 0);

    sealed record CreateUserReq(string? Uid, string? Name);

    sealed record GetUserReq(string? Uid);

    sealed record GetUserResp(string? Name, string? UId, string? TeamId, string? PendingTeamId, bool IsFirstJoinRewarded,
        int NameChangeCount, Reward[] Rewards);

    sealed record Reward(string? UId, short Type, int Count, long ReceiveTime, string? Sender);

    sealed record SetConnectedReq(string? UserId);

    sealed record SetConnectedResp(string ConnectedRefPath);

    sealed record GetUsersReq(string[] Uids);

    sealed record GetUsersResp(UserSimpleInfo[] Users);

    sealed record UserSimpleInfo(string? Name);

    sealed record DeleteUserReq(string? UserId);

    /// <summary>
    /// The first arm has no pattern, only a condition, so it refuses an unknown database before any
    /// function runs. Data is decoded only in the arm that matches, and a null Api ends in the last
    /// one.
    /// </summary>
    public CloudFunctions(Backend home) : base(home, "app_v5") =>
        OnMessage<EntryReq>("/entry", (user, request) => request.Api switch
        {
            _ when !Tree.HasUsers(request.TestDBName) => new EntryResp(ErrorCode.InappropriateParameter),
            "Common/deleteUser" => DeleteUser(user, FlatMessage.Read<DeleteUserReq>(request.Data).UserId),
            "Team/createUser" => CreateUser(user, FlatMessage.Read<CreateUserReq>(request.Data), request.TestDBName),
            "Team/getUser" => GetUser(FlatMessage.Read<GetUserReq>(request.Data).Uid, request.TestDBName),
            "Team/getUsers" => GetUsers(FlatMessage.Read<GetUsersReq>(request.Data).Uids, request.TestDBName),
            "Team/setConnected" => SetConnected(user, FlatMessage.Read<SetConnectedReq>(request.Data).UserId),
            _ => new EntryResp(ErrorCode.NotExistFunction),
        });

    EntryResp DeleteUser(string user, string? id)
    {
        // A null id is refused here too, as it never equals the caller's.
        if (id != user) return new(ErrorCode.InappropriateParameter);
        Home.Get<Tree>().Forget(user);
        return new(ErrorCode.None);
    }

    /// <summary>
    /// For example, "_dummy" after a GUID counts in a named database, but not when the place is
    /// null or empty. "_dummy" alone fails, since the rest is no GUID. The ending is checked before
    /// the slice, which would throw on a shorter id.
    /// </summary>
    public static bool IsDummy(string? id, string? place) =>
        !string.IsNullOrEmpty(place) && id?.EndsWith(DummyEnd) == true && Guid.TryParse(id[..^DummyEnd.Length], out _);

    /// <summary>Players enter themselves. Only in developers' databases may somebody else do it.</summary>
    EntryResp CreateUser(string user, CreateUserReq who, string? place)
    {
        // && binds before ||, so the check of the name holds for players and dummies alike: 100
        // characters pass, 101 don't. After it, Uid can't be null, which the ! below relies on.
        if (who.Uid != user && !IsDummy(who.Uid, place) || who.Name is not { Length: > 0 and <= LongestName })
            return new(ErrorCode.InappropriateParameter);
        // Without this check, the write below would replace the entry of a known player.
        if (Home.Get<Tree>().Read(PathOf(who.Uid!, place)) != null) return new(ErrorCode.AlreadyExistUID);
        Home.Get<Tree>().Write((PathOf(who.Uid!, place),
            new JsonObject { ["uid"] = who.Uid, ["name"] = who.Name, ["name_change_count"] = 0 }));
        return new(ErrorCode.None);
    }

    EntryResp GetUser(string? id, string? place)
    {
        // An entry that isn't an object is treated like a missing one.
        if (id == null || Home.Get<Tree>().Read(PathOf(id, place)) is not JsonObject known) return new(ErrorCode.NotExistUserID);
        // Rewards are keyed by their id, so the key becomes the UId. If there are none, or the
        // value isn't an object, the list is empty.
        var rewards = (known["rewards"] as JsonObject ?? []).Select(reward => new Reward(reward.Key, (short)Number(reward.Value, "type"),
            (int)Number(reward.Value, "count"), Number(reward.Value, "receive_time"), Text(reward.Value, "sender")));
        // Returns the id that was asked for, not the stored "uid". Only a JSON true counts as
        // rewarded: the text "true" gives false.
        return new(ErrorCode.None, FlatMessage.Write(new GetUserResp(Text(known, "name"), id, Text(known, "team_id"),
            Text(known, "pending_team_id"),
            known["join_rewarded"]?.GetValueKind() == JsonValueKind.True, (int)Number(known, "name_change_count"), [.. rewards])));
    }

    /// <summary>The player counts as connected until he stops listening.</summary>
    EntryResp SetConnected(string user, string? id)
    {
        if (id != user) return new(ErrorCode.InappropriateParameter);
        return new(ErrorCode.None, FlatMessage.Write(new SetConnectedResp(Home.Get<Tree>().ShowPresence(user))));
    }

    /// <summary>
    /// Slashes are removed so that an id stays one step of the path: "a/b" becomes "ab" and can't
    /// point into another entry.
    /// </summary>
    static string PathOf(string id, string? place) => $"{Tree.UsersAt(place)}/{id.Replace("/", "")}/";

    /// <summary>Players write these values themselves, so they can be of any type.</summary>
    static string? Text(JsonNode? node, string name) =>
        (node as JsonObject)?[name] is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    /// <summary>
    /// A missing value, a text such as "12" or a fraction gives 0, so one odd value doesn't spoil
    /// the whole answer.
    /// </summary>
    static long Number(JsonNode? node, string name) =>
        (node as JsonObject)?[name] is JsonValue value && value.TryGetValue(out long number) ? number : 0;

    /// <summary>
    /// Too many ids refuse the whole request, not just the surplus. The answers carry no ids, so
    /// they must keep the order of the question, with an entry for strangers as well.
    /// </summary>
    EntryResp GetUsers(string[] ids, string? place) => ids.Length > MostUsers ? new(ErrorCode.InappropriateParameter)
        : new(ErrorCode.None, FlatMessage.Write(new GetUsersResp([.. ids.Select(id => new UserSimpleInfo(NameOf(id, place)))])));

    /// <summary>Of a player, or of one of the world's people; null for strangers.</summary>
    string? NameOf(string id, string? place) =>
        Home.World.Find(id) is { } person ? person.Name : Text(Home.Get<Tree>().Read(PathOf(id, place)), "name");
}
