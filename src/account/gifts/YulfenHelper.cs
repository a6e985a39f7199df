namespace Zephra;

/// <summary>The inbox for gifts that the studio sends to one player.</summary>
public static class YulfenHelper
{
    sealed record Look() : JsonCall<Loaded>("yulfen", "/LoadItems");

    sealed record Loaded(ItemInfo[]? items);

    sealed record Claim(string[] itemIds) : JsonCall<Loaded>("yulfen", "/ReceiveMultipleItems")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>Returns the gifts that wait for the player, or null if the service doesn't answer.</summary>
    public static async Task<ItemInfo[]?> LoadItems() =>
        KaironHelper.IsReady && await Server.Ask(new Look()) is { IsGood: true } answer ? answer.Value.items : null;

    /// <summary>Tells the service that the player has got these gifts.</summary>
    public static async Task<bool> ReceiveMultipleItems(string[] itemIds) =>
        KaironHelper.IsReady && (await Server.Ask(new Claim(itemIds))).IsGood;
}
