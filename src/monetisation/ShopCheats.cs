/*
 * Adds developer buttons to the cheat pad; the two for the banner go through Run, which restarts
 * the ads in another mode.
 */
namespace Zephra;

/// <summary>For developers: creates situations that the game's own shop and ad network never cause.</summary>
static class ShopCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Shop and advertising",
        ("Banner on", () => Run(AdManager.ConfiguredMode)),
        ("Banner off", () => Run(AdManager.VideoMode | AdManager.InterstitialMode)),
        ("Load ads only when asked for", () => AdManager.AdAllowedStatus = AdManager.AdAllowedType.RESTRICTED),
        ("Prices in euros", () => Travel.Change(() =>
            Array.ForEach(CoffreyInstance.catalogue.shopItems, item => item.SetServerPrice($"{item.price.Replace('.', ',')} €")))),
        ("Sell nothing for money", Coffrey.DisableCashPurchase));

    static void Run(int mode)
    {
        // AdManager.Run returns at once while ads are running, so without Stop first the new mode
        // would be ignored.
        AdManager.Stop();
        AdManager.Run(mode);
    }
}
