namespace Zephra;

/// <summary>The purpose of a named timer. Its number is stored.</summary>
public class TimerType(int val, string name) : EnumAlt<TimerType>(val, name)
{
    public static readonly TimerType ChampionsLeagueEnd = new(0, "ChampionsLeagueEnd");
    public static readonly TimerType TeamRequestHeartCooltime = new(1, "TeamRequestHeartCooltime");
}
