namespace Zephra;

/// <summary>The player's wallet, in its own text format.</summary>
public sealed class UserWalletData(string json) : BaseUserData
{
    readonly Dictionary<string, int> counts = Wallet.Parse(json).DistinctBy(item => item.Id)
        .ToDictionary(item => item.Id, item => item.Count);

    public override string ToJsonStr() => Wallet.ToJson(counts.Select(item => (item.Key, item.Value)));

    /// <summary>Returns the count of an item. If the item isn't in the text, that's the count of a new player.</summary>
    public int GetCount(string id) => counts.GetValueOrDefault(id, CoffreyInstance.GetInventoryItemByID(id)?.count ?? 0);

    public override bool Equals(BaseUserData? server)
    {
        var other = server as UserWalletData ?? new("[]");
        return counts.Keys.Union(other.counts.Keys).All(id => GetCount(id) == other.GetCount(id));
    }

    internal override void Add(Purchase bought)
    {
        foreach (var (id, count) in bought.Goods)
            if (GetCount(id) == 0 || CoffreyInstance.GetInventoryItemByID(id) is { consumable: true })
                counts[id] = Wallet.Sum(GetCount(id), count);
    }
}
