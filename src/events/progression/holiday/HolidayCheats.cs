namespace Zephra;

/// <summary>For developers: goes to the first day of an event, with a player who may take part.</summary>
static class HolidayCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Holidays",
        [.. EventManager.EventInfos.Select(info => ($"{info.Type}", (Action)(() => GoTo(info))))]);

    static void GoTo(EventInfo info)
    {
        var now = ServerTimeManager.Now;
        var day = info.StartIn(now.Year);
        Travel.To((day < now.Date ? info.StartIn(now.Year + 1) : day).AddHours(12).ToUniversalTime());
        EventManager.Init();
        if (!Opening.Holidays.IsReached) Travel.ToLevel(Opening.Holidays.Level);
        else Travel.StartAnew();
    }
}
