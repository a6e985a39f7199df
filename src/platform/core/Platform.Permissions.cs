namespace Zephra;

/// <summary>Permissions that some operating systems ask the player for on a game's behalf.</summary>
public static partial class Platform
{
    static readonly PerRun<bool> autoPushPermission = new(static () => true);

    /// <summary>Called with the answer to whether other programs may recognise the player.</summary>
    public static Action<bool>? ATTAgree { get; set; }

    /// <summary>Raised when the game wants to send notifications for the first time.</summary>
    public static event Action? OnShowPushPermission;

    /// <summary>Whether notifications are allowed from the start on, instead of when the game wants to send the first one.</summary>
    public static bool AutoPushPermission { get => autoPushPermission.Value; set => autoPushPermission.Value = value; }

    public static void SetATTAgree(bool isAgree)
    {
        Debugger.Info($"ATTAgree : {isAgree}");
        ATTAgree?.Invoke(isAgree);
    }

    public static void ShowPushPermission() => OnShowPushPermission.Call();
}
