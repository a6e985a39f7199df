using System.Globalization;

namespace Zephra;

public enum How { NONE, START_EXPOSURE, EVENT_EXPOSURE, LACK_OF_COIN, ICON_TOUCH }

public enum ChanceClassification { REWARD, INTERSTITIAL, IAP, CHANCE, USECOIN }

/// Follows an offer from its showing to what the player made of it, and logs that when it ends. One that comes again and again says nothing
/// where nobody took it.
public sealed class ChanceInfoLogger(string where, How how, bool isRepeat = false)
{
    readonly double opened = Clock.SinceStart;

    /// When the player took it.
    double? picked;

    ChanceClassification classification = ChanceClassification.CHANCE;
    string detail = "";
    bool isDone;

    public string Where => where;
    public How How => how;

    /// The player takes the offer, in this way.
    public void ChanceClassfication(ChanceClassification way, string detailLocation)
    {
        if (isDone) return;
        (classification, detail) = (way, detailLocation);
        picked = Clock.SinceStart;
    }

    /// "success", or what else became of it.
    public void EndProcessWith(string userCondition)
    {
        if (isDone) return;
        isDone = true;
        if (picked == null && isRepeat) return;
        double now = Clock.SinceStart;
        bool isOutside = classification == ChanceClassification.INTERSTITIAL;
        AnalyticsHelper.LogEvent("Chanceinfo", $"{classification}".ToLowerInvariant(),
            picked != null && userCondition == "success" ? "success" : "fail",
            isOutside ? "" : $"{how}".ToLowerInvariant(),
            isOutside ? "" : where,
            isOutside ? "" : detail,
            isOutside ? "" : Seconds((picked ?? now) - opened),
            classification is ChanceClassification.IAP or ChanceClassification.INTERSTITIAL ? userCondition : "",
            picked is { } since ? Seconds(now - since) : "",
            CoffreyStage.StageName, "");
    }

    static string Seconds(double seconds) => seconds.ToString("0.00", CultureInfo.InvariantCulture);
}
