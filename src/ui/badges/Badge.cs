namespace Zephra;

/// <summary>
/// A red dot at the corner of a button. It's visible while the <see cref="BadgeManager"/> has entries below the given paths, and can show
/// their number.
/// </summary>
public sealed class Badge : Component
{
    /// <summary>The size of the number in relation to the dot's height.</summary>
    const float TextSize = 0.57f;

    readonly Label numText = new("", new(17));
    BadgeType type = new(0, "");
    BadgeSize size = BadgeSize.Large;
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
        if (Owner == null) return; // OnCreated calls this again, with an owner
        int count = paths.Sum(path => BadgeManager.Instance.GetLastNodesCount(type, path));
        if (count > 0 && badgeNode == null) Owner.Add(badgeNode = Build());
        badgeNode?.Active = count > 0;
        numText.Text = isShownCount ? $"{count}" : "";
    }

    SceneObject Build()
    {
        float dot = size.Val, margin = dot * 0.23f;
        numText.Style = numText.Style with { Size = dot * TextSize };
        var badge = new SceneObject("badge")
        {
            new Picture("ui_badge") { TakesPointer = false },
            new Row { FitWidth = true, FitHeight = true, MinSize = new(dot), Padding = new(margin, 0, margin, dot * 0.1f) },
            new SceneObject("count") { numText, new FitText() },
        };
        badge.Anchors = Anchors.At(1, 1);
        badge.Offset = new(-dot / 6); // a third of the dot juts out
        return badge;
    }

    protected override void OnCreated()
    {
        UpdateBadge();
        BadgeManager.Instance.AddToManagedBadgeList(this);
    }

    protected override void OnDestroyed() => BadgeManager.Instance.RemoveFromManagedBadgeList(this);
}
