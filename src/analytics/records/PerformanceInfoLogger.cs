using QarthModule.CommonLog;

namespace Zephra;

/// <summary>Logs how smoothly a page runs. Each visit of the page has a logger of its own.</summary>
public sealed class PerformanceInfoLogger
{
    static readonly Kept<int> starts = new("PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER") { StaysHere = true, Of = Period.Day };

    /// <summary>The number of times that the program has started today, and the number of pages visited in this run.</summary>
    static readonly PerRun<int> connectionOrder = new(), movementOrder = new();

    readonly string where;
    bool isInside;
    double entered;
    long firstFrame;

    public PerformanceInfoLogger(string where)
    {
        this.where = where;
        Enter();
    }

    /// <summary>Called at every start. Counts the starts of a day.</summary>
    public static void Initialize() => connectionOrder.Value = ++starts.Value;

    public void Enter()
    {
        if (isInside) return;
        movementOrder.Value++;
        Log("Enter", "", "");
        isInside = true;
        entered = Clock.SinceStart;
        firstFrame = Clock.Frame;
    }

    public void Leave()
    {
        if (!isInside) return;
        isInside = false;
        double seconds = Clock.SinceStart - entered;
        Log("Leave", Text(seconds), Text(seconds > 0 ? (Clock.Frame - firstFrame) / seconds : 0));
    }

    void Log(string timing, string seconds, string fps) =>
        LogHelper.Log("Performanceinfo", "movement", connectionOrder.Value, movementOrder.Value, timing, where, seconds, fps);

    static string Text(double number) => $"{number:0.00}";
}
