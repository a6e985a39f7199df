using System.Net;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The studio's control centre: it sends rights, messages and gifts for the player. The game asks it after the start and when the player
/// comes back. The studio can also push a message. Each answer contains all messages again; the game remembers which ones it has used.
/// </summary>
public static class ControlCenter
{
    const string ProtocolVersion = "2.1";

    /// <summary>The prefix of a message's id in stored keys and in the log entries about its gift.</summary>
    const string Mark = "ControlCenter_";

    sealed record AskProfile(string protocolVer, string vid) : KestraRequest<Data>("controlcentre", "/api/v1/profile");

    sealed record Data(int userLv, JToken[]? message);

    /// <summary>A message of the studio. Missing parts are null or empty. Only messages to everybody have a date.</summary>
    public sealed record Msg(string? idx, string? title, string? desc, string? source, string? item, string? amount,
        DateTime? sentToAll = null)
    {
        /// <summary>Whether the message brings a gift.</summary>
        public bool IsPresent => !string.IsNullOrEmpty(item);
    }

    /// <summary>
    /// Whether a message was used. This is stored in two places. The value in the save keeps the player from using the message again on
    /// another computer. The value on this computer keeps other players from using it again here.
    /// </summary>
    static readonly Kept<bool> isUsedByPlayer = new(Mark), isUsedHere = new(Mark) { StaysHere = true };

    static readonly PerPlayer<bool> isDataDownLoading = new();
    static readonly PerPlayer<List<Msg>> messages = new(() => []);

    static readonly PerRun<Action<Msg>?> onMessageArrived = new(() => msg => MessageList.Add(msg));

    /// <summary>
    /// Called with each new message. The default adds the message to the list that the lobby shows. If this is null, a dialog of the
    /// operating system shows the message at once.
    /// </summary>
    public static Action<Msg>? OnMessageArrived { get => onMessageArrived.Value; set => onMessageArrived.Value = value; }

    /// <summary>The messages that the player hasn't seen yet, in the order in which they arrived.</summary>
    public static List<Msg> MessageList => messages.Value;

    public static void Register()
    {
        DeepLinkReceiver.CallIfActivated(OnDeepLink);
        Platform.OnCompleteInitialize += OnCompleteInitialize;
        Platform.OnEnterFromApplicationPause += OnEnterFromApplicationPause;
        FirebaseInitializer.OnMessageReceived += sent => Receive(JToken.FromObject(sent.Data));
        CheatPadManager.AddCheatButtons(nameof(ControlCenter),
            ("Ask the studio now", OnEnterFromApplicationPause),
            ("Send me 5 thunders", () => MessageList.Add(new($"{Guid.NewGuid()}", "", "From your pad", "", "thunder", "5"))));
    }

    /// <summary>
    /// Gives a developer the rights in the link that has started the game, such as "zephra-wexa://open?UserLv=3". Rights that the studio
    /// sends are added to them.
    /// </summary>
    static void OnDeepLink(string host, IReadOnlyDictionary<string, string> parameters)
    {
        if (!Define.IS_DEVELOP || !int.TryParse(parameters.GetValueOrDefault("UserLv"), out int userLv)) return;
        Debugger.Verbose($"ControlCenter.OnDeepLink userLv:{userLv}");
        Profile.OwnUserLv = userLv;
    }

    /// <summary>Asks the control centre. The start doesn't wait for the answer.</summary>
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
            // In these countries the studio may not identify players, so everybody has the usual rights.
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

    /// <summary>
    /// Whether a message to everybody was sent before the game was first started here. Such a message isn't meant for this player. If the
    /// first start lies in the future, a wrong clock has dated it, and no message counts as older.
    /// </summary>
    static bool IsOlderThanGame(Msg msg) =>
        msg.sentToAll < PlatformContext.installed && PlatformContext.installed <= ServerTimeManager.UtcNow;

    static Action? Find(Msg msg) => Presents.Find(msg.source ?? "", msg.item!, msg.amount ?? "", Mark + msg.idx);

    /// <summary>Shows the first message in the list. The next one waits until the player comes into the lobby again.</summary>
    public static async Task ShowPushPopup()
    {
        var msg = MessageList[0];
        if (await ControlCenterPushPopup.Open(msg)) UseMessage(msg);
    }

    /// <summary>
    /// Marks a message as used and grants its gift. Both are saved together: otherwise a crash could lose the gift or grant it twice.
    /// </summary>
    internal static void UseMessage(Msg msg)
    {
        MessageList.Remove(msg);
        if (IsUsed(msg)) return;
        Debugger.Info($"ControlCenter::UseMessage - {msg.idx}_{msg.title} : {msg.desc} ({msg.source}:{msg.item} {msg.amount}EA)");
        Action? give = msg.IsPresent ? Find(msg) : () => { };
        if (give == null) return; // the message can't be used now; it may come again
        Preferences.Together(() =>
        {
            // Mark first, so that a gift which fails halfway isn't granted twice.
            isUsedByPlayer[msg.idx!].Value = isUsedHere[msg.idx!].Value = true;
            give();
        });
    }
}
