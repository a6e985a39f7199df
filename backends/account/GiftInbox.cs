namespace Zephra.Backends;

/// <summary>
/// Stores the studio's gifts to single players until their games have fetched them.
/// <code>POST /gifts/send  {"userId": "...", "type": "inventory", "itemId": "coin", "itemName": "Rubies", "itemCount": 500}</code>
/// </summary>
sealed class GiftInbox : Service
{
    sealed record Gift(string userId, string type, string itemId, string itemName, int itemCount)
    {
        public Gift() : this("", "inventory", "", "", 1) { }
    }

    sealed record ReceiveMultipleItemsParam(string[] itemIds)
    {
        public ReceiveMultipleItemsParam() : this([]) { }
    }

    readonly Shelf<Gift> gifts;

    public GiftInbox(Backend backend) : base(backend, "gifts")
    {
        gifts = new(backend.Store, "gift", gift => gift.userId);
        OnUser("/LoadItems", user => new
        {
            result = "success",
            items = gifts.Of(user).Select(gift =>
                new { _id = gift.Key, gift.Value.type, gift.Value.itemId, gift.Value.itemName, gift.Value.itemCount }).ToArray(),
        });
        OnUser<ReceiveMultipleItemsParam>("/ReceiveMultipleItems", (user, request) =>
        {
            foreach (var (id, _) in gifts.Of(user).Where(gift => request.itemIds.Contains(gift.Key))) gifts.Remove(id);
            return Done;
        });
        // Ids of version 7 begin with the time, so games get the gifts in the order of sending.
        OnDeveloperCommand<Gift>("/send", gift => gifts.Put($"{Guid.CreateVersion7():N}", gift));
    }

    public override void Forget(string user)
    {
        foreach (var (id, _) in gifts.Of(user)) gifts.Remove(id);
    }
}
