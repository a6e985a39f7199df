using QarthModule.CommonLog;

namespace Zephra;

public enum How { NONE, START_EXPOSURE, EVENT_EXPOSURE, LACK_OF_COIN, ICON_TOUCH }

public enum Classification { REWARD, INTERSTITIAL, IAP, CHANCE, USECOIN }

public enum ChanceTimeStamp { OPEN, START, END, DONE }

/// <summary>
/// Logs an offer when it ends: how long it was shown, and what the player did. An offer that comes again and again isn't logged unless the
/// player takes it.
/// </summary>
public sealed class ChanceInfoLogger(string where, How how, bool isRepeat = false)
{
    /// <summary>The game time at which the offer was shown. Game time stands still while the window is minimised.</summary>
    readonly double opened = Clock.Game;

    /// <summary>The seconds for which the player saw the offer before taking it, or null if it hasn't been taken.</summary>
    double? chanceTime;

    /// <summary>The time at which the player last took the offer, in seconds since the program's start.</summary>
    double picked;

    string detail = "";

    public string Where => where;
    public How How => how;

    /// <summary>Further details, which only some offers have.</summary>
    public string CustomContent { get; set; } = "";

    /// <summary>The way in which the player last took the offer. CHANCE before it has been taken.</summary>
    public Classification CurrentState { get; private set; } = Classification.CHANCE;
    public ChanceTimeStamp CurrentTimeOn { get; private set; }

    public bool IsChanceState => CurrentState == Classification.CHANCE;
    public bool IsDoneTime => CurrentTimeOn == ChanceTimeStamp.DONE;
    public bool IsProcessing => CurrentTimeOn is ChanceTimeStamp.OPEN or ChanceTimeStamp.START;

    /// <summary>Called when the player takes the offer.</summary>
    public void ChanceClassfication(Classification way, string detailLocation)
    {
        if (IsDoneTime) return;
        CurrentTimeOn = ChanceTimeStamp.START;
        CurrentState = way;
        detail = detailLocation;
        picked = Clock.SinceStart;
        chanceTime ??= Clock.Game - opened;
    }

    /// <summary>Logs the end of the offer. The condition is "success", or the reason why the offer ended otherwise.</summary>
    public void EndProcessWith(string userCondition)
    {
        if (IsDoneTime) return;
        CurrentTimeOn = ChanceTimeStamp.DONE;
        bool isTaken = chanceTime != null;
        if (!isTaken && isRepeat) return;
        bool isInterstitial = CurrentState == Classification.INTERSTITIAL;
        LogHelper.Log("Chanceinfo", $"{CurrentState}".ToLowerInvariant(),
            isTaken && userCondition == "success" ? "success" : "fail",
            isInterstitial ? "" : $"{how}".ToLowerInvariant(),
            isInterstitial ? "" : where,
            isInterstitial ? "" : detail,
            isInterstitial ? "" : Seconds(chanceTime ?? Clock.Game - opened),
            CurrentState is Classification.IAP or Classification.INTERSTITIAL ? userCondition : "",
            isTaken ? Seconds(Clock.SinceStart - picked) : "",
            CoffreyStage.StageName, CustomContent);
    }

    public void EndProcessWith(ErrorReason purchaseResult) => EndProcessWith(purchaseResult.IsOk ? "success" : purchaseResult.Reason);

    static string Seconds(double seconds) => $"{seconds:0.00}";
}
