namespace Zephra;

/// <summary>Buttons on the cheat pad, for situations that the game's own shop and ad network never cause.</summary>
static class ShopCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Shop and advertising",
        ("Banner on", static () => Run(AdManager.ConfiguredMode)),
        ("Banner off", static () => Run(AdManager.VideoMode | AdManager.InterstitialMode)),
        ("Load ads only when asked for", static () => AdManager.AdAllowedStatus = AdManager.AdAllowedType.RESTRICTED),
        ("Prices in euros", static () => Travel.Change(static () =>
            Array.ForEach(CoffreyInstance.catalogue.shopItems, static item => item.SetServerPrice($"{item.price.Replace('.', ',')} €")))),
        ("Sell nothing for money", Coffrey.DisableCashPurchase));

    static void Run(int mode)
    {
        AdManager.Stop();
        AdManager.Run(mode);
    }
}
