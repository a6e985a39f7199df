using System.Net;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// What the game's makers allow this player and what they send him. They're asked after the start, whenever he's back from somewhere else,
/// and when they call. They say everything again each time; the game remembers what it has used.
/// </summary>
public static class ControlCenter
{
    const string ProtocolVersion = "2.1";

    /// <summary>Before the number of a message: by that name it's known what was used, and where goods came from.</summary>
    const string Mark = "ControlCenter_";

    /// <summary>What everybody gets comes to each of a player's computers, and what one computer gets to each of its players.</summary>
    static readonly Kept<bool> isUsedByPlayer = new(Mark), isUsedHere = new(Mark) { StaysHere = true };

    sealed record AskProfile(string protocolVer, string vid) : KestraRequest<Data>("controlcentre", "/api/v1/profile");

    sealed record Data(int userLv, JToken[]? message);

    /// <summary>Parts of a message that are missing are empty. Only what went to everybody says when.</summary>
    public sealed record Msg(string? idx, string? title, string? desc, string? source, string? item, string? amount,
        DateTime? sentToAll = null)
    {
        /// <summary>It brings goods.</summary>
        public bool IsPresent => !string.IsNullOrEmpty(item);
    }

    static readonly PerPlayer<bool> isDataDownLoading = new();
    static readonly PerPlayer<List<Msg>> messages = new(static () => []);

    static readonly PerWorld<Action<Msg>?> onMessageArrived = new(static () => static msg => MessageList.Add(msg));

    /// <summary>Takes each message for the player: as a rule, the lobby shows it. Without one, the system does, at once.</summary>
    public static Action<Msg>? OnMessageArrived { get => onMessageArrived.Value; set => onMessageArrived.Value = value; }

    /// <summary>What the player hasn't seen yet, in the order in which it was sent.</summary>
    public static List<Msg> MessageList => messages.Value;

    public static void Register()
    {
        DeepLinkReceiver.CallIfActivated(OnDeepLink);
        Platform.OnCompleteInitialize += OnCompleteInitialize;
        Platform.OnEnterFromApplicationPause += OnEnterFromApplicationPause;
        FirebaseInitializer.OnMessageReceived += static sent => Receive(JToken.FromObject(sent.Data));
        CheatPadManager.AddCheatButtons(nameof(ControlCenter),
            ("Ask the makers now", OnEnterFromApplicationPause),
            ("Send me 5 thunders", static () => MessageList.Add(new($"{Guid.NewGuid()}", "", "From your pad", "", "thunder", "5"))));
    }

    /// <summary>Developers choose by a link what they may; the makers can't take it from them.</summary>
    static void OnDeepLink(string host, IReadOnlyDictionary<string, string> parameters)
    {
        if (!Define.IS_DEVELOP || !int.TryParse(parameters.GetValueOrDefault("UserLv"), out int userLv)) return;
        Debugger.Verbose($"ControlCenter.OnDeepLink userLv:{userLv}");
        Profile.OwnUserLv = userLv;
    }

    /// <summary>The game doesn't wait for the answer.</summary>
    static Task OnCompleteInitialize(Action<float> progress)
    {
        OnEnterFromApplicationPause();
        return Task.CompletedTask;
    }

    static void OnEnterFromApplicationPause() => GetControlCenterInfo().Forget();

    public static async Task GetControlCenterInfo()
    {
        if (isDataDownLoading.Value) return;
        if (Platform.IsNeedTargetingAdsAgree())
        {
            // In these countries players aren't told apart: everybody gets the usual.
            Debugger.Verbose("ControlCenter.GetControlCenterInfo::set default profile for eu");
            Profile.SetUserLv(Profile.UsualUserLv);
            return;
        }
        isDataDownLoading.Value = true;
        try
        {
            if (await Server.Ask(new AskProfile(ProtocolVersion, Profile.VID)) is not { IsGood: true, Value: var data }) return;
            Profile.SetUserLv(data.userLv);
            foreach (var row in data.message ?? []) Receive(row);
        }
        finally
        {
            isDataDownLoading.Value = false;
        }
    }

    static void Receive(JToken row)
    {
        if (!Json.Compact.TryRead(row.ToString(), out Msg? msg, out string error))
            Debugger.Warning($"ControlCenter.ValidateMessage {error}");
        else if (string.IsNullOrEmpty(msg.idx) || !msg.IsPresent && string.IsNullOrEmpty(msg.desc))
            Debugger.Warning("ControlCenter.ValidateMessage item or desc is null");
        else if (IsUsed(msg) || IsOlderThanGame(msg) || MessageList.Exists(waiting => waiting.idx == msg.idx)) return;
        else if (msg.IsPresent && Find(msg) == null)
            Debugger.Warning($"ControlCenter.ValidateMessage {msg.idx} brings what can't be given: {msg.source}:{msg.item} {msg.amount}EA");
        else (OnMessageArrived ?? ShowAlert)(msg with { title = WebUtility.UrlDecode(msg.title), desc = WebUtility.UrlDecode(msg.desc) });
    }

    static void ShowAlert(Msg msg)
    {
        string goods = msg.IsPresent ? $"{Presents.Describe(msg.item!, msg.amount ?? "").Text}" : "";
        NativeInterface.ShowAlert(msg.title ?? "", $"{msg.desc}\n{goods}".Trim(), "OK", isSeen =>
        {
            if (isSeen) UseMessage(msg);
        });
    }

    static bool IsUsed(Msg msg) => isUsedByPlayer[msg.idx!].Value || isUsedHere[msg.idx!].Value;

    /// <summary>It was for those who played then. A first start that is still to come was dated by a wrong clock.</summary>
    static bool IsOlderThanGame(Msg msg) =>
        msg.sentToAll < PlatformContext.installed && PlatformContext.installed <= ServerTimeManager.UtcNow;

    static Action? Find(Msg msg) => Presents.Find(msg.source ?? "", msg.item!, msg.amount ?? "", Mark + msg.idx);

    /// <summary>One at a time; the next one waits for the player's next visit of the lobby.</summary>
    public static async Task ShowPushPopup()
    {
        var msg = MessageList[0];
        if (await ControlCenterPushPopup.Open(msg)) UseMessage(msg);
    }

    /// <summary>The player has seen it: what it brings is his. Either all of this outlasts the program's sudden end or nothing.</summary>
    internal static void UseMessage(Msg msg)
    {
        MessageList.Remove(msg);
        if (IsUsed(msg)) return;
        Debugger.Info($"ControlCenter::UseMessage - {msg.idx}_{msg.title} : {msg.desc} ({msg.source}:{msg.item} {msg.amount}EA)");
        Action? give = msg.IsPresent ? Find(msg) : static () => { };
        if (give == null) return; // the world has changed meanwhile; it may come again
        Preferences.Together(() =>
        {
            isUsedByPlayer[msg.idx!].Value = isUsedHere[msg.idx!].Value = true; // first: what fails halfway isn't given twice
            give();
        });
    }
}
