namespace Zephra;

/// <summary>Where the game's makers leave what they send to single players.</summary>
public static class YulfenHelper
{
    sealed record Look() : JsonCall<Loaded>("yulfen", "/LoadItems");

    sealed record Loaded(ItemInfo[]? items);

    sealed record Claim(string[] itemIds) : JsonCall<Loaded>("yulfen", "/ReceiveMultipleItems")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>What waits for the player; null where nobody answers.</summary>
    public static async Task<ItemInfo[]?> LoadItems() =>
        KaironHelper.IsReady && await Server.Ask(new Look()) is { IsGood: true } answer ? answer.Value.items : null;

    /// <summary>The player has these now.</summary>
    public static async Task<bool> ReceiveMultipleItems(string[] itemIds) =>
        KaironHelper.IsReady && (await Server.Ask(new Claim(itemIds))).IsGood;
}
