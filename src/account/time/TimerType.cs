namespace Zephra;

/// <summary>What a named timer counts for; its number is what is stored.</summary>
public class TimerType(int val, string name) : EnumAlt<TimerType>(val, name)
{
    public static readonly TimerType ChampionsLeagueEnd = new(0, "ChampionsLeagueEnd");
    public static readonly TimerType TeamRequestHeartCooltime = new(1, "TeamRequestHeartCooltime");
}
