using System.Globalization;

namespace Zephra;

/// <summary>Logs how smoothly a place in the game runs: one for each visit, which begins with it.</summary>
public sealed class PerformanceInfoLogger
{
    const string OrderKey = "PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER", DateKey = OrderKey + "_DATE";

    /// <summary>Numbers the visits of a run.</summary>
    static readonly PerWorld<int> movementOrder = new();

    readonly string where;
    bool isInside;
    double entered;
    long firstFrame;

    public PerformanceInfoLogger(string where)
    {
        this.where = where;
        Enter();
    }

    /// <summary>With every start. It numbers those of a day.</summary>
    public static void Initialize()
    {
        bool isNewDay = Preferences.GetText(DateKey).ToExactDateTimeOrDefault() < Clock.Now.Date;
        if (isNewDay) Preferences.SetText(DateKey, Clock.Now.Date.ToExactString());
        PrefsHelper.SetInt(OrderKey, isNewDay ? 1 : Preferences.GetInt(OrderKey) + 1);
    }

    public void Enter()
    {
        if (isInside) return;
        movementOrder.Value++;
        Log("Enter", "", "");
        (isInside, entered, firstFrame) = (true, Clock.SinceStart, Clock.Frame);
    }

    public void Leave()
    {
        if (!isInside) return;
        isInside = false;
        double seconds = Clock.SinceStart - entered;
        Log("Leave", Text(seconds), Text(seconds > 0 ? (Clock.Frame - firstFrame) / seconds : 0));
    }

    void Log(string timing, string seconds, string fps) =>
        AnalyticsHelper.LogEvent("Performanceinfo", "movement", Preferences.GetInt(OrderKey), movementOrder.Value, timing,
            where, seconds, fps);

    static string Text(double number) => number.ToString("0.00", CultureInfo.InvariantCulture);
}
