namespace Zephra;

/// <summary>A piece of news, or a group of such: what "team/join_req" is to "team/join_req/17".</summary>
sealed class BadgeNode(string key = "", BadgeNode? parent = null)
{
    public string Key => key;
    public BadgeNode? Parent => parent;
    public string Route { get; } = parent is { Parent: not null } ? $"{parent.Route}/{key}" : key;

    /// <summary>Whether it's written down.</summary>
    public bool SaveBadge { get; set; }

    public OrderedDictionary<string, BadgeNode> Children { get; } = [];

    public IEnumerable<BadgeNode> Leaves => Children.Count == 0 ? [this] : Children.Values.SelectMany(child => child.Leaves);
}
