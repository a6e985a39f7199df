namespace Zephra;

/// Sits on a button and shows how much is new below some paths. Its picture is made when there is first something to show.
public sealed class Badge : Component
{
    BadgeType type = new(0, "");
    BadgeSize size = new(0, "");
    string[] paths = [];
    bool isShownCount;
    SceneObject? badgeNode;

    public void SetBadgePath(BadgeType type, BadgeSize size, bool isShownCount, params string[] paths)
    {
        (this.type, this.size, this.isShownCount, this.paths) = (type, size, isShownCount, paths);
        UpdateBadge();
    }

    public void Clear()
    {
        paths = [];
        UpdateBadge();
    }

    public void UpdateBadge()
    {
        if (Owner == null) return; // counted when it gets its place
        int count = paths.Sum(path => BadgeManager.Instance.GetLastNodesCount(type, path));
        if (count > 0 && badgeNode == null)
        {
            badgeNode = Templates.Build($"Badges/{type.Name}_{size.Name}");
            if (badgeNode != null) Owner.Add(badgeNode);
        }
        badgeNode?.Active = count > 0;
    }

    protected override void OnCreated()
    {
        UpdateBadge();
        BadgeManager.Instance.AddToManagedBadgeList(this);
    }

    protected override void OnDestroyed() => BadgeManager.Instance.RemoveFromManagedBadgeList(this);
}
