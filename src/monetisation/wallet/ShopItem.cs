namespace Zephra;

/// Something that is sold or given as a whole, and what is in it.
public sealed record ShopItem
{
    public sealed record Package(string itemId, int count);

    public string id = "";
    public string name = "";
    public Package[] rewards = [];
}
