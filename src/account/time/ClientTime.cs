namespace Zephra;

/// <summary>
/// The services' time for the race. Developers can have it run ahead by some seconds, without changing the time of anything else.
/// </summary>
public static class ClientTime
{
    public const string JumpSecKey = "ClientTime_JumpSec";

    static readonly Kept<int> jump = new(JumpSecKey) { StaysHere = true };

    public static DateTime GetClientTime(bool ignoreServerJumpSec = false) => ServerTime.Instance.GetServerTime(ignoreServerJumpSec)
        .AddSeconds(ServerTime.IsCheater ? jump.Value : 0);
}
