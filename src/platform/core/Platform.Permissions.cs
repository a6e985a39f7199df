namespace Zephra;

/// <summary>Permissions that some operating systems ask the player for on a game's behalf.</summary>
public static partial class Platform
{
    static readonly PerRun<bool> autoPushPermission = new(() => true);

    /// <summary>Called with the player's answer to whether they may be tracked across programs.</summary>
    public static Action<bool>? ATTAgree { get; set; }

    /// <summary>Raised when the game wants to send notifications for the first time.</summary>
    public static event Action? OnShowPushPermission;

    /// <summary>Whether push messages are received from the start on, instead of only after <see cref="OnShowPushPermission"/>.</summary>
    public static bool AutoPushPermission { get => autoPushPermission.Value; set => autoPushPermission.Value = value; }

    public static void SetATTAgree(bool isAgree)
    {
        Debugger.Info($"ATTAgree : {isAgree}");
        ATTAgree?.Invoke(isAgree);
    }

    public static void ShowPushPermission() => OnShowPushPermission.Call();
}
