using System.Globalization;
using QarthModule.CommonLog;

namespace Zephra;

public enum How { NONE, START_EXPOSURE, EVENT_EXPOSURE, LACK_OF_COIN, ICON_TOUCH }

public enum Classification { REWARD, INTERSTITIAL, IAP, CHANCE, USECOIN }

public enum ChanceTimeStamp { OPEN, START, END, DONE }

/// <summary>
/// Follows an offer from its showing to what the player made of it, and logs that when it ends. One that comes again and again says nothing
/// where nobody took it.
/// </summary>
public sealed class ChanceInfoLogger(string where, How how, bool isRepeat = false)
{
    /// <summary>In game time: while the player is somewhere else he sees no offer.</summary>
    readonly double opened = Clock.Game;

    /// <summary>How long he looked at it before he took it, and since when he has been busy with what he took last.</summary>
    double? chanceTime;
    double picked;

    string detail = "";

    public string Where => where;
    public How How => how;

    /// <summary>What only some offers have to add.</summary>
    public string CustomContent { get; set; } = "";

    /// <summary>The way that the player has taken last; CHANCE before he has.</summary>
    public Classification CurrentState { get; private set; } = Classification.CHANCE;
    public ChanceTimeStamp CurrentTimeOn { get; private set; }

    public bool IsChanceState => CurrentState == Classification.CHANCE;
    public bool IsDoneTime => CurrentTimeOn == ChanceTimeStamp.DONE;
    public bool IsProcessing => CurrentTimeOn is ChanceTimeStamp.OPEN or ChanceTimeStamp.START;

    /// <summary>The player takes the offer, in this way.</summary>
    public void ChanceClassfication(Classification way, string detailLocation)
    {
        if (IsDoneTime) return;
        (CurrentTimeOn, CurrentState, detail, picked) = (ChanceTimeStamp.START, way, detailLocation, Clock.SinceStart);
        chanceTime ??= Clock.Game - opened;
    }

    /// <summary>"success", or what else became of it.</summary>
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
