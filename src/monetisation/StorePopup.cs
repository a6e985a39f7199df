namespace Zephra;

/// The shop. It isn't open yet, and says so. Who couldn't pay for something is told that first.
public sealed class StorePopup : NoticePopup
{
    public static Task Open(bool lacksCoins = false) => Open<StorePopup>(popup => popup.Message.Say(lacksCoins
        ? "You don't have enough <sprite=0>.\nThe shop isn't open yet."
        : "The shop isn't open yet."));
}
