namespace Zephra;

public enum DefaultReceiveItemsResult { Success, Empty, LoadItemFail, ReceiveItemFail, UserCancelled }

/// <summary>The gifts that the studio has sent to this player. They're offered in the lobby.</summary>
public static class CustomYulfenHelper
{
    const string Tag = "yulfen";

    static readonly ReceivedGifts received = new(Tag);

    static readonly PerPlayer<ItemInfo[]?> items = new();

    /// <summary>
    /// Makes the gifts load after each sign-in that keeps the account. After a change to another account, all services are asked again
    /// anyway.
    /// </summary>
    public static void Register() => KaironHelper.OnCompleteSocialLogin += (result, _) =>
    {
        if (result == LoginResult.Success) Load().Forget();
    };

    /// <summary>
    /// The gifts to offer, without those that this version of the game doesn't know. Null before they're loaded, and after they have been
    /// offered.
    /// </summary>
    public static ItemInfo[]? ItemInfosList { get => items.Value; private set => items.Value = value; }

    public static bool HasItems => ItemInfosList is { Length: > 0 };

    public static async Task Load()
    {
        if (!await KaironHelper.WaitReady() || await YulfenHelper.LoadItems() is not { } all) return;
        string[] again = [.. all.Select(item => item._id ?? "").Where(received.Has)];
        // The player has these gifts already, but the service doesn't know that.
        if (again.Length > 0) YulfenHelper.ReceiveMultipleItems(again).Forget();
        ItemInfosList = [.. all.Where(item => item._id is { Length: > 0 } id && !received.Has(id) && item.Find(Tag) != null)];
    }

    /// <summary>Offers the gifts in a popup. If the player doesn't accept them, they're offered again at the next start.</summary>
    public static async Task<DefaultReceiveItemsResult> ShowDefaultReceiveItemsPopup()
    {
        if (ItemInfosList is not { } items) return DefaultReceiveItemsResult.LoadItemFail;
        if (items.Length == 0) return DefaultReceiveItemsResult.Empty;
        int player = PlayerState.Version;
        ItemInfosList = null;
        if (!await ReceiveItemsPopup.Open(items)) return DefaultReceiveItemsResult.UserCancelled;
        bool mayTake;
        using (ScreenLock.Lock(true)) mayTake = await MirraneHelper.MayTakeReward();
        if (player != PlayerState.Version) return DefaultReceiveItemsResult.UserCancelled;
        if (!mayTake)
        {
            ItemInfosList = items; // offered again when the player has chosen a save
            return DefaultReceiveItemsResult.UserCancelled;
        }
        foreach (var item in items) HandleItemInfo(item);
        CoinBar.DrawAllCoinInstantly();
        // Only gifts that are marked as received are confirmed. All others are offered again at the next start.
        string[] given = [.. items.Select(item => item._id!).Where(received.Has)];
        YulfenHelper.ReceiveMultipleItems(given).Forget();
        return given.Length > 0 ? DefaultReceiveItemsResult.Success : DefaultReceiveItemsResult.ReceiveItemFail;
    }

    /// <summary>Grants a gift, unless the player has it already.</summary>
    public static void HandleItemInfo(ItemInfo item)
    {
        if (item.Find(Tag) is { } give) Guard.Try(() => received.Receive(item._id!, give));
    }
}
