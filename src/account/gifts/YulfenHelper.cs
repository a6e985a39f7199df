namespace Zephra;

/// <summary>The inbox in which the studio leaves gifts for single players.</summary>
public static class YulfenHelper
{
    sealed record Look() : JsonCall<Loaded>("yulfen", "/LoadItems");

    sealed record Loaded(ItemInfo[]? items);

    sealed record Claim(string[] itemIds) : JsonCall<Loaded>("yulfen", "/ReceiveMultipleItems")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>The gifts that wait for the player, or null if the service doesn't answer.</summary>
    public static async Task<ItemInfo[]?> LoadItems() =>
        KaironHelper.IsReady && await Server.Ask(new Look()) is { IsGood: true } answer ? answer.Value.items : null;

    /// <summary>Tells the service that the player has got these gifts.</summary>
    public static async Task<bool> ReceiveMultipleItems(string[] itemIds) =>
        KaironHelper.IsReady && (await Server.Ask(new Claim(itemIds))).IsGood;
}
