namespace Zephra;

/// What players have bought. The shop isn't open yet.
public static class PurchaseManager
{
    public static bool IsAdsFreeUser => Wallet.Owns("adsfree");
    public static bool IsPurchaseToday() => false;
}
