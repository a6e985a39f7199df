namespace Zephra;

/// <summary>The world's time as a developer wants the race to see it: so many seconds later than everything else does.</summary>
public static class ClientTime
{
    public const string JumpSecKey = "ClientTime_JumpSec";

    static readonly Kept<int> jump = new(JumpSecKey) { StaysHere = true };

    public static DateTime GetClientTime(bool ignoreServerJumpSec = false) => ServerTime.Instance.GetServerTime(ignoreServerJumpSec)
        .AddSeconds(ServerTime.IsCheater ? jump.Value : 0);
}
