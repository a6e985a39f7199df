namespace Zephra;

/// <summary>
/// A node in a tree of entries that red dots count: an entry such as "team/join_req/17", or a group of entries such as "team/join_req".
/// </summary>
sealed class BadgeNode(string key = "", BadgeNode? parent = null)
{
    public string Key => key;
    public BadgeNode? Parent => parent;
    public string Route { get; } = parent is { Parent: not null } ? $"{parent.Route}/{key}" : key;

    /// <summary>Whether the entry is saved for the next run.</summary>
    public bool SaveBadge { get; set; }

    public OrderedDictionary<string, BadgeNode> Children { get; } = [];

    public IEnumerable<BadgeNode> Leaves => Children.Count == 0 ? [this] : Children.Values.SelectMany(child => child.Leaves);
}
