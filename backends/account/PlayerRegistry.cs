using System.Text.Json;
using System.Text.Json.Nodes;
using QarthModule.TeamRef;
using Zephra.Engine;
using static QarthModule.TeamRef.TeamProtocol;

namespace Zephra.Backends;

/// <summary>
/// A list of players' names by id. Players register themselves, look others up, and can have their entry deleted. All functions share one
/// address.
/// </summary>
sealed class PlayerRegistry : Service
{
    const int MaxUsersPerRequest = 100, MaxNameLength = 100;

    /// <summary>The end of a dummy's id. Dummies are entries in the developers' databases that belong to no real player.</summary>
    const string DummyEnd = "_dummy";

    /// <summary>A developers' database that has this many players takes no more dummies.</summary>
    const int MaxDummies = 1000;

    readonly Dictionary<string, Func<string, EntryReq, EntryResp>> functions = [];

    public PlayerRegistry(Backend backend) : base(backend, "app_v5")
    {
        On<DeleteUserReq, Done>((user, request, _) => DeleteUser(user, request.UserId));
        On<CreateUserReq, Done>(CreateUser);
        On<GetUserReq, GetUserResp>((_, request, database) => GetUser(request.Uid, database));
        On<GetUsersReq, GetUsersResp>((_, request, database) => GetUsers(request.Uids, database));
        On<SetConnectedReq, SetConnectedResp>((user, request, _) => SetConnected(user, request.UserId));
        OnQuestion((string user, EntryReq request) =>
            !Tree.HasUsers(request.TestDBName) ? new EntryResp(ErrorCode.InappropriateParameter)
            : functions.TryGetValue(request.Api ?? "", out var function) ? function(user, request)
            : new EntryResp(ErrorCode.NotExistFunction));
    }

    Tree Tree => Backend.Get<Tree>();

    /// <summary>
    /// Adds a function. It gets the player who asks, the question, and the name of a developers' database. The name is null for the
    /// players' own database.
    /// </summary>
    void On<TQuestion, TAnswer>(Func<string, TQuestion, string?, (ErrorCode Error, TAnswer? Answer)> function)
        where TQuestion : EntryQuestion<TAnswer> where TAnswer : class =>
        functions[FlatMessage.Empty<TQuestion>().Api] = (user, request) =>
        {
            var (error, answer) = function(user, FlatMessage.Read<TQuestion>(request.Data), request.TestDBName);
            return new(error, answer == null ? null : FlatMessage.Write(answer));
        };

    (ErrorCode, Done?) DeleteUser(string user, string? id)
    {
        if (id != user) return (ErrorCode.InappropriateParameter, null);
        Tree.Forget(user);
        return (ErrorCode.None, null);
    }

    static bool IsDummy(string? id, string? database) =>
        !string.IsNullOrEmpty(database) && id?.EndsWith(DummyEnd) == true && Guid.TryParse(id[..^DummyEnd.Length], out _);

    public bool KnowsDummy(string? id, string? database) => IsDummy(id, database) && Tree.Read(PathOf(id!, database)) != null;

    /// <summary>Registers the player who asks. In a developers' database, the player may register dummies as well.</summary>
    (ErrorCode, Done?) CreateUser(string user, CreateUserReq who, string? database)
    {
        bool isAllowed = who.Uid == user || IsDummy(who.Uid, database)
            && Tree.Read($"{Tree.UsersAt(database)}/") is not JsonObject { Count: >= MaxDummies };
        if (!isAllowed || who.Name is not { Length: > 0 and <= MaxNameLength }) return (ErrorCode.InappropriateParameter, null);
        if (Tree.Read(PathOf(who.Uid!, database)) != null) return (ErrorCode.AlreadyExistUID, null);
        Tree.Write((PathOf(who.Uid!, database), new JsonObject { ["uid"] = who.Uid, ["name"] = who.Name, ["name_change_count"] = 0 }));
        return (ErrorCode.None, null);
    }

    (ErrorCode, GetUserResp?) GetUser(string? id, string? database)
    {
        if (id == null || Tree.Read(PathOf(id, database)) is not JsonObject known) return (ErrorCode.NotExistUserID, null);
        var rewards = (known["rewards"] as JsonObject ?? []).Select(reward => new GivenReward(reward.Key,
            (RewardType)Number(reward.Value, "type"), (int)Number(reward.Value, "count"), Number(reward.Value, "receive_time"),
            Text(reward.Value, "sender")));
        return (ErrorCode.None, new(Text(known, "name"), id, Text(known, "team_id"), Text(known, "pending_team_id"),
            known["join_rewarded"]?.GetValueKind() == JsonValueKind.True, (int)Number(known, "name_change_count"), [.. rewards]));
    }

    (ErrorCode, GetUsersResp?) GetUsers(string[] ids, string? database) =>
        ids.Length > MaxUsersPerRequest ? (ErrorCode.InappropriateParameter, null)
        : (ErrorCode.None, new([.. ids.Select(id => new UserSimpleInfo(NameOf(id, database)))]));

    /// <summary>Returns the name of a player or bot, or null if nobody has that id.</summary>
    string? NameOf(string id, string? database) =>
        Backend.Bots.Find(id) is { } bot ? bot.Name : Text(Tree.Read(PathOf(id, database)), "name");

    /// <summary>Marks a player as connected until their game stops listening to the realtime database.</summary>
    (ErrorCode, SetConnectedResp?) SetConnected(string user, string? id) =>
        id == user ? (ErrorCode.None, new(Tree.ShowPresence(user))) : (ErrorCode.InappropriateParameter, null);

    static string PathOf(string id, string? database) => $"{Tree.UsersAt(database)}/{id.Replace("/", "")}/";

    /// <summary>
    /// Returns the text of a value in a player's entry, or null. Players write these values themselves, so they can be of any type.
    /// </summary>
    static string? Text(JsonNode? node, string name) =>
        (node as JsonObject)?[name] is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    static long Number(JsonNode? node, string name) =>
        (node as JsonObject)?[name] is JsonValue value && value.TryGetValue(out long number) ? number : 0;
}
