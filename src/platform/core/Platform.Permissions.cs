namespace Zephra;

/// <summary>What some systems ask the player for a game, before it may do it.</summary>
public static partial class Platform
{
    static readonly PerWorld<bool> autoPushPermission = new(static () => true);

    /// <summary>Told whether other programs may know who he is.</summary>
    public static Action<bool>? ATTAgree { get; set; }

    /// <summary>The game wants to send messages now.</summary>
    public static event Action? OnShowPushPermission;

    /// <summary>Messages come from the start on; else from when the game wants to send some.</summary>
    public static bool AutoPushPermission { get => autoPushPermission.Value; set => autoPushPermission.Value = value; }

    public static void SetATTAgree(bool isAgree)
    {
        Debugger.Info($"ATTAgree : {isAgree}");
        ATTAgree?.Invoke(isAgree);
    }

    public static void ShowPushPermission() => OnShowPushPermission.Call();
}
