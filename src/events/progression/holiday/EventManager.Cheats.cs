namespace Zephra;

/// <summary>For developers: goes to the first day of an event, with a player who may take part.</summary>
public static partial class EventManager
{
    public static void AddCheats() =>
        CheatPadManager.AddCheatButtons("Holidays", [.. EventInfos.Select(info => ($"{info.Type}", (Action)(() => GoTo(info))))]);

    static void GoTo(EventInfo info)
    {
        var day = info.StartIn(Now.Year);
        Travel.To((day < Now.Date ? info.StartIn(Now.Year + 1) : day).AddHours(12).ToUniversalTime());
        Init();
        if (!Opening.YearlyEvents.IsReached) Travel.ToLevel(Opening.YearlyEvents.Level);
        else Travel.StartAnew();
    }
}
