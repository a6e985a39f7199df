/*
 * Checks the tree of badge paths that BadgeManager keeps for each type, and the Badge that shows
 * it on a button. The manager is one shared instance, so each test works under a type number of
 * its own. Changes to the tree reach a Badge when UpdateAllBadges is called.
 */
namespace Zephra.Game.Tests;

public sealed class BadgeTests
{
    static int lastType = 1000;

    /// <summary>A new type for each test, so that each has a tree of badges of its own.</summary>
    readonly BadgeType type = new(++lastType, "News");
    readonly BadgeManager manager = BadgeManager.Instance;

    int Count(string path) => manager.GetLastNodesCount(type, path);

    [Fact]
    public void A_path_counts_the_ends_below_it()
    {
        // "a" ends up with two ends, b and c: the second "a/c" adds nothing, and paths with an
        // empty or blank part are ignored.
        foreach (string path in (string[])["a", "a/b", "a/c", "a/c", "a//d", " ", "a/ /e"]) manager.AddBadge(type, path);
        Assert.Equal([2, 1, 0, 0, 0], ((string[])["a", "a/b", "x", "", "a/"]).Select(Count));
        // Nothing is at "a/b/c", so "a/b" stays until it is removed itself.
        manager.RemoveBadge(type, "a/b/c");
        manager.RemoveBadge(type, "a/b");
        Assert.Equal(1, Count("a"));
        manager.RemoveBadge(type, "a/c");
        Assert.False(manager.HasBadge(type, "a"));
        manager.AddBadge(type, "a/b/c");
        manager.RemoveBadge(type, "a");
        Assert.Equal(0, Count("a/b/c"));
    }

    [Fact]
    public void Saving_writes_what_is_marked_and_drops_what_is_gone()
    {
        manager.AddBadge(type, "a/b", saveBadge: true);
        manager.AddBadge(type, "a/x");
        manager.AddBadge(type, "a/c", saveBadge: true, excuteSave: true);
        // "a/x" wasn't marked with saveBadge, so it is missing here.
        Assert.Equal("a/b|a/c", BadgeManager.savedPaths[type.Val].Value);
        Assert.Equal($"{type.Val}", BadgeManager.savedTypes.Value);
        manager.RemoveBadge(type, "a", excuteSave: true);
        Assert.Equal("", BadgeManager.savedPaths[type.Val].Value);
    }

    [Fact]
    public void A_badge_shows_while_there_is_news()
    {
        var stage = new Stage();
        var badge = new Badge();
        badge.SetBadgePath(type, BadgeSize.Large, true, "mail", "team");
        var button = new SceneObject("button") { badge };
        button.SetParent(null);
        Assert.Empty(button.Children);

        manager.AddBadge(type, "mail/1");
        manager.UpdateAllBadges();
        var face = Assert.Single(button.Children);
        Assert.True(face.Active);
        manager.RemoveBadge(type, "mail");
        manager.UpdateAllBadges();
        Assert.False(face.Active);
        manager.AddBadge(type, "team/2");
        manager.UpdateAllBadges();
        Assert.True(face.Active);
        badge.Clear();
        Assert.False(face.Active);
        button.Destroy();
        stage.Frames();
        // The badge's object is gone by now, and the update has to get along without it.
        manager.UpdateAllBadges();
    }
}
