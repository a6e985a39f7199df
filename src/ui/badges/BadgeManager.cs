namespace Zephra;

/// <summary>
/// Manages the entries that red dots count: one for each thing that is new to the player, such as a request to join their team. Each
/// <see cref="BadgeType"/> has a tree of entries, with paths such as "team/join_req/17". A red dot counts the leaves below its own path.
/// The feature that adds an entry removes it when the player has seen it.
/// </summary>
public sealed class BadgeManager : Singleton<BadgeManager>
{
    /// <summary>The types for which entries were saved, separated by |.</summary>
    internal static readonly Kept<string> savedTypes = new("badgeSavedKeys", "");

    /// <summary>The paths of the saved entries of a type, separated by |.</summary>
    internal static readonly Kept<string> savedPaths = new("badgePath_", "");

    readonly PerPlayer<OrderedDictionary<int, BadgeNode>> roots = new(() => []);
    readonly List<Badge> managedBadges = [];

    /// <summary>Adds an entry. Does nothing if a part of the path is empty.</summary>
    public void AddBadge(BadgeType type, string path, bool saveBadge = false, bool excuteSave = false) =>
        AddBadge(type.Val, path, saveBadge, excuteSave);

    public void AddBadge(int type, string path, bool saveBadge = false, bool excuteSave = false)
    {
        string[] keys = path.Split('/');
        if (keys.Any(string.IsNullOrWhiteSpace)) return;
        var node = Root(type);
        foreach (string key in keys)
        {
            if (!node.Children.TryGetValue(key, out var next)) node.Children.Add(key, next = new(key, node));
            node = next;
        }
        node.SaveBadge = saveBadge;
        if (excuteSave) Save();
    }

    /// <summary>Removes an entry with everything below its path. Groups that become empty are removed, too.</summary>
    public void RemoveBadge(BadgeType type, string path, bool excuteSave = false)
    {
        if (Find(type, path) is not { } node) return;
        node.Children.Clear();
        for (; node is { Children.Count: 0, Parent: { } parent }; node = parent) parent.Children.Remove(node.Key);
        if (excuteSave) Save();
    }

    public bool HasBadge(BadgeType type, string path) => Find(type, path) != null;

    public int GetLastNodesCount(BadgeType type, string path) => Find(type, path)?.Leaves.Count() ?? 0;

    BadgeNode? Find(BadgeType type, string path)
    {
        var node = Root(type.Val);
        foreach (string key in path.Split('/'))
            if (!node.Children.TryGetValue(key, out node)) return null;
        return node;
    }

    BadgeNode Root(int type)
    {
        if (!roots.Value.TryGetValue(type, out var root)) roots.Value.Add(type, root = new());
        return root;
    }

    // ---- Red dots in the scene ----

    /// <summary>Updates all red dots in the scene. Must be called after entries were added or removed.</summary>
    public void UpdateAllBadges()
    {
        foreach (var badge in managedBadges) badge.UpdateBadge();
    }

    internal void AddToManagedBadgeList(Badge badge) => managedBadges.Add(badge);
    internal void RemoveFromManagedBadgeList(Badge badge) => managedBadges.Remove(badge);

    // ---- Preferences ----

    /// <summary>Saves the entries whose SaveBadge is set. If a type has none, its saved paths are deleted.</summary>
    public void Save()
    {
        var before = savedTypes.Value.Split('|').Where(type => int.TryParse(type, out _));
        List<string> written = [];
        foreach (var (type, root) in roots.Value)
        {
            string paths = root.Leaves.Where(leaf => leaf.SaveBadge).Select(leaf => leaf.Route).Join("|");
            if (paths == "") continue;
            savedPaths[type].Value = paths;
            written.Add($"{type}");
        }
        foreach (string type in before.Except(written)) savedPaths[type].Value = "";
        if (written.Count > 0) savedTypes.Value = written.Join("|");
    }
}
