namespace Zephra;

/// <summary>What the player owns, in the wallet's own text.</summary>
public sealed class UserWalletData(string json) : BaseUserData
{
    readonly Dictionary<string, int> counts = Wallet.Parse(json).DistinctBy(item => item.Id)
        .ToDictionary(item => item.Id, item => item.Count);

    public override string ToJsonStr() => json;

    /// <summary>Items that aren't mentioned have the count of a new player.</summary>
    public int GetCount(string id) => counts.GetValueOrDefault(id, CoffreyInstance.GetInventoryItemByID(id)?.count ?? 0);

    public override bool Equals(BaseUserData server) =>
        server is UserWalletData other && counts.Keys.Union(other.counts.Keys).All(id => GetCount(id) == other.GetCount(id));
}
