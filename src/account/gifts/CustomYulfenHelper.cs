namespace Zephra;

public enum DefaultReceiveItemsResult { Success, Empty, LoadItemFail, ReceiveItemFail, UserCancelled }

/// <summary>What the game's makers have sent to this player alone. He finds it in the lobby.</summary>
public static class CustomYulfenHelper
{
    const string Tag = "yulfen";

    static readonly ReceivedGifts received = new(Tag);

    static readonly PerPlayer<ItemInfo[]?> items = new();

    /// <summary>Once, when the game starts. Where a player signs in to another account, all services are asked anew anyway.</summary>
    public static void Register() => KaironHelper.OnCompleteSocialLogin += static (result, _) =>
    {
        if (result == LoginResult.Success) Load().Forget();
    };

    /// <summary>Without those that this version of the game can't give. Null before they are loaded, and once he has seen them.</summary>
    public static ItemInfo[]? ItemInfosList { get => items.Value; private set => items.Value = value; }

    public static bool HasItems => ItemInfosList is { Length: > 0 };

    /// <summary>After the login.</summary>
    public static async Task Load()
    {
        if (!await KaironHelper.WaitReady() || await YulfenHelper.LoadItems() is not { } all) return;
        string[] again = [.. all.Select(item => item._id ?? "").Where(received.Has)];
        // The player has these already, but the service hasn't heard of it, or has lost that.
        if (again.Length > 0) YulfenHelper.ReceiveMultipleItems(again).Forget();
        ItemInfosList = [.. all.Where(item => item._id is { Length: > 0 } id && !received.Has(id) && item.Find(Tag) != null)];
    }

    /// <summary>A player who doesn't want his presents now is asked at the next start.</summary>
    public static async Task<DefaultReceiveItemsResult> ShowDefaultReceiveItemsPopup()
    {
        if (ItemInfosList is not { } items) return DefaultReceiveItemsResult.LoadItemFail;
        if (items.Length == 0) return DefaultReceiveItemsResult.Empty;
        int player = PlayerState.Version;
        ItemInfosList = null;
        if (!await ReceiveItemsPopup.Open(items) || player != PlayerState.Version) return DefaultReceiveItemsResult.UserCancelled;
        foreach (var item in items) HandleItemInfo(item);
        CoinBar.DrawAllCoinInstantly();
        // What couldn't be given now waits for the next start.
        string[] given = [.. items.Select(item => item._id!).Where(received.Has)];
        YulfenHelper.ReceiveMultipleItems(given).Forget();
        return given.Length > 0 ? DefaultReceiveItemsResult.Success : DefaultReceiveItemsResult.ReceiveItemFail;
    }

    /// <summary>Gives it, once.</summary>
    public static void HandleItemInfo(ItemInfo item)
    {
        if (item.Find(Tag) is { } give) Guard.Try(() => received.Receive(item._id!, give));
    }
}
