/*
 * Turns each milestone into a "connection_step" event that carries the step's name, the seconds
 * since the start and a running number. The public methods only choose the name, and all of them
 * end in Send. Two steps pass through SendOnce first, whose kept flags outlast the run.
 */
namespace Zephra;

/// <summary>
/// Logs steps such as "Enter_level_3", which show analysts how far new players get in the game. The steps are numbered within each run.
/// </summary>
public static class ConnectionStepLogHelper
{
    /// <summary>
    /// Inclusive: level 10 still logs its enter and clear steps, level 11 logs neither. Tutorial
    /// steps ignore this limit.
    /// </summary>
    const int LastLevel = 10;

    static readonly Kept<bool> isAgreeSent = new("DID_SEND_TOS_AGREE") { StaysHere = true },
        isInterstitialSent = new("ConnectionStepFirstInterstitial") { StaysHere = true };

    static readonly PerRun<int> count = new(() => 1);

    public static void SendSessionStart() => Send("session_start");
    public static void SendLoadComplete() => Send("LoadCompleteTime");
    public static void SendAgree() => SendOnce(isAgreeSent, "TOS_Agreed");
    public static void SendEnterMainScene() => Send("Enter_Main");
    public static void SendEnterShop() => Send("Enter_Shop");
    public static void SendDailyReward() => Send("Daily_Reward");
    public static void SendStarterKit() => Send("Starterkit");
    public static void SendUnlockBall() => Send("Unlockball");
    public static void SendTutorial(int level, int step) => Send($"Tutorial_{level}_{step}");
    public static void SendFirstInterstitial() => SendOnce(isInterstitialSent, "First_Interstitial");

    public static void SendEnterLevel(int level)
    {
        if (level <= LastLevel) Send($"Enter_level_{level}");
    }

    public static void SendClearLevel(int level)
    {
        if (level <= LastLevel) Send($"Clear_Level_{level}");
    }

    static void SendOnce(Kept<bool> isSent, string step)
    {
        if (isSent.Value) return;
        // Set whatever LogEvent returns, so a step refused for missing consent isn't tried again.
        isSent.Value = true;
        Send(step);
    }

    /// <summary>
    /// The number rises even if LogEvent returns false: after a refused first step, the next
    /// carries 2.
    /// </summary>
    static void Send(string step) => AnalyticsHelper.LogEvent("connection_step", step, (float)Clock.SinceStart, count.Value++);
}
