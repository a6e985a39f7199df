namespace Zephra;

/// <summary>What the game's makers have sent to this player alone. He finds it in the lobby.</summary>
public static class YulfenHelper
{
    sealed record LoadItems() : JsonCall<Loaded>("yulfen", "/LoadItems");

    sealed record Loaded(ItemInfo[]? items);

    sealed record ReceiveMultipleItems(string[] itemIds) : JsonCall<Loaded>("yulfen", "/ReceiveMultipleItems")
    {
        internal override bool SavesFirst => true;
    }

    const string Tag = "yulfen";

    static readonly ReceivedGifts received = new(Tag);

    static readonly PerPlayer<ItemInfo[]> items = new(static () => []);

    /// <summary>Once, when the game starts. Where a player signs in to another account, all services are asked anew anyway.</summary>
    public static void Register() => KaironHelper.OnCompleteSocialLogin += static (result, _) =>
    {
        if (result == LoginResult.Success) Load().Forget();
    };

    /// <summary>Without those that this version of the game can't give.</summary>
    public static ItemInfo[] Items { get => items.Value; private set => items.Value = value; }

    /// <summary>After the login.</summary>
    public static async Task Load()
    {
        if (!await KaironHelper.WaitReady() || await Server.Ask(new LoadItems()) is not { IsGood: true, Value.items: { } all }) return;
        string[] again = [.. all.Select(item => item._id ?? "").Where(received.Has)];
        // The player has these already, but the service hasn't heard of it, or has lost that.
        if (again.Length > 0) Server.Ask(new ReceiveMultipleItems(again)).Forget();
        Items = [.. all.Where(item => item._id is { Length: > 0 } id && !received.Has(id) && item.Find(Tag) != null)];
    }

    /// <summary>A player who doesn't want his presents now is asked at the next start.</summary>
    public static async Task ShowDefaultReceiveItemsPopup()
    {
        int player = PlayerState.Version;
        var items = Items;
        Items = [];
        if (!await ReceiveItemsPopup.Open(items) || player != PlayerState.Version) return;
        foreach (var item in items)
            if (item.Find(Tag) is { } give) Guard.Try(() => received.Receive(item._id!, give));
        CoinBar.DrawAllCoinInstantly();
        // What couldn't be given now waits for the next start.
        Server.Ask(new ReceiveMultipleItems([.. items.Select(item => item._id!).Where(received.Has)])).Forget();
    }
}
