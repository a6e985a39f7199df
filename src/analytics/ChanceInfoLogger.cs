namespace Zephra;

public enum How { NONE, START_EXPOSURE, EVENT_EXPOSURE, LACK_OF_COIN, ICON_TOUCH }

public enum ChanceClassification { REWARD, INTERSTITIAL, IAP, CHANCE, USECOIN }

/// Follows an offer from its showing to what the player made of it. Nobody reads the record yet.
public sealed class ChanceInfoLogger(string where, How how)
{
    public string Where => where;
    public How How => how;

    public void ChanceClassfication(ChanceClassification classification, string detail) { }
    public void EndProcessWith(string userCondition) { }
}
