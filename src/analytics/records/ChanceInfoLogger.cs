using System.Globalization;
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
    /// <summary>In game time: offers don't age while the window is minimised.</summary>
    readonly double opened = Clock.Game;

    /// <summary>How many seconds the player looked at the offer before he took it. Null until then.</summary>
    double? chanceTime;

    /// <summary>When he chose something last, in seconds since the program's start.</summary>
    double picked;

    string detail = "";

    public string Where => where;
    public How How => how;

    /// <summary>Further details, which only some offers have.</summary>
    public string CustomContent { get; set; } = "";

    /// <summary>What the player has done with the offer last; CHANCE before he has done anything.</summary>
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

    /// <summary>Logs the offer as ended. The parameter is "success", or the reason why it has ended otherwise.</summary>
    public void EndProcessWith(string userCondition)
    {
        if (IsDoneTime) return;
        CurrentTimeOn = ChanceTimeStamp.DONE;
        bool isTaken = chanceTime != null;
        if (!isTaken && isRepeat) return;
        bool isOutside = CurrentState == Classification.INTERSTITIAL;
        LogHelper.Log("Chanceinfo", $"{CurrentState}".ToLowerInvariant(),
            isTaken && userCondition == "success" ? "success" : "fail",
            isOutside ? "" : $"{how}".ToLowerInvariant(),
            isOutside ? "" : where,
            isOutside ? "" : detail,
            isOutside ? "" : Seconds(chanceTime ?? Clock.Game - opened),
            CurrentState is Classification.IAP or Classification.INTERSTITIAL ? userCondition : "",
            isTaken ? Seconds(Clock.SinceStart - picked) : "",
            CoffreyStage.StageName, CustomContent);
    }

    public void EndProcessWith(ErrorReason purchaseResult) =>
        EndProcessWith(purchaseResult.IsOk ? "success" : purchaseResult.Reason);

    static string Seconds(double seconds) => seconds.ToString("0.00", CultureInfo.InvariantCulture);
}
