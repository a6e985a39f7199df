namespace Zephra;

/// <summary>The world's time as a developer wants the race to see it: so many seconds later than everything else does.</summary>
public static class ClientTime
{
    public const string JumpSecKey = "ClientTime_JumpSec";

    public static DateTime GetClientTime(bool ignoreServerJumpSec = false) => ServerTime.Instance.GetServerTime(ignoreServerJumpSec)
        .AddSeconds(Profile.IsEnableCheat ? Preferences.GetInt(JumpSecKey) : 0);
}
