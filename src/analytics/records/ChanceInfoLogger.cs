using System.Globalization;

namespace Zephra;

public enum How { NONE, START_EXPOSURE, EVENT_EXPOSURE, LACK_OF_COIN, ICON_TOUCH }

public enum ChanceClassification { REWARD, INTERSTITIAL, IAP, CHANCE, USECOIN }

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

    ChanceClassification classification = ChanceClassification.CHANCE;
    string detail = "";
    bool isDone;

    public string Where => where;
    public How How => how;

    /// <summary>The player takes the offer, in this way.</summary>
    public void ChanceClassfication(ChanceClassification way, string detailLocation)
    {
        if (isDone) return;
        (classification, detail, picked) = (way, detailLocation, Clock.SinceStart);
        chanceTime ??= Clock.Game - opened;
    }

    /// <summary>"success", or what else became of it.</summary>
    public void EndProcessWith(string userCondition)
    {
        if (isDone) return;
        isDone = true;
        bool isTaken = chanceTime != null;
        if (!isTaken && isRepeat) return;
        bool isOutside = classification == ChanceClassification.INTERSTITIAL;
        AnalyticsHelper.LogEvent("Chanceinfo", $"{classification}".ToLowerInvariant(),
            isTaken && userCondition == "success" ? "success" : "fail",
            isOutside ? "" : $"{how}".ToLowerInvariant(),
            isOutside ? "" : where,
            isOutside ? "" : detail,
            isOutside ? "" : Seconds(chanceTime ?? Clock.Game - opened),
            classification is ChanceClassification.IAP or ChanceClassification.INTERSTITIAL ? userCondition : "",
            isTaken ? Seconds(Clock.SinceStart - picked) : "",
            CoffreyStage.StageName, "");
    }

    static string Seconds(double seconds) => seconds.ToString("0.00", CultureInfo.InvariantCulture);
}
