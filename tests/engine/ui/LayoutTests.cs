/*
 * Checks where rows, columns and grids put their children and how their own box grows or shrinks
 * with them. Most tests build a holder with a layout, run one frame through Loop and compare the
 * result of Boxes, a text of edges and sizes, with the expected one. The world is global, so the
 * constructor resets it before the screen enters it.
 */
namespace Zephra.Engine.Tests;

public sealed class LayoutTests
{
    readonly SceneObject screen = Canvas.Screen("screen", 0);

    public LayoutTests()
    {
        World.Reset();
        screen.SetParent(null);
    }

    /// <summary>The left edge, lower edge, width and height of each child, relative to its parent.</summary>
    static string Boxes(SceneObject o) => string.Join("; ", o.Children.Where(c => c.Active && c.Name != "backdrop").Select(c =>
    {
        // Position is where the pivot is, so adding the child's corner and taking away the
        // parent's gives the distance between their lower left corners.
        var corner = c.Position + c.Corner - o.Corner;
        return $"{corner.X:0.#} {corner.Y:0.#} {c.Width:0.#} {c.Height:0.#}";
    }));

    /// <summary>
    /// The uneven pivot makes a layout fail if it places children as though their position were
    /// their middle.
    /// </summary>
    static SceneObject Box(float width, float height) => new("box", width, height) { Pivot = new(0.3f, 0.8f) };

    static SceneObject Holder(Grid layout, params SceneObject[] children)
    {
        var holder = new SceneObject("holder", 300, 100) { layout };
        foreach (var child in children) holder.Add(child);
        return holder;
    }

    /// <summary>
    /// Each entry holds a reason, a layout, the expected boxes and the holder's size, starting from
    /// 300 by 100. In the first, 40 + 10 + 50 leaves 200 of the width, so the row begins at 100.
    /// Where children share the box, 300 less 10 of padding and 10 of spacing gives 140 each. Where
    /// the box follows, its height is 20 + 10 + 40 + 14 = 84.
    /// </summary>
    public static TheoryData<string, Grid, string, string> Arrangements => new()
    {
        { "a row stands in the middle", new Row(10), "100 40 40 20; 150 30 50 40", "300 100" },
        { "it can start at the left", new Row(10) { Align = new(0, 0.5f), Padding = new(5, 0, 15, 0) },
            "5 40 40 20; 55 30 50 40", "300 100" },
        { "children share the box", new Row(10) { FillWidth = true, FillHeight = true, Padding = new(5) },
            "5 5 140 90; 155 5 140 90", "300 100" },
        { "a column starts at the top", new Column(10), "130 80 40 20; 125 30 50 40", "300 100" },
        { "the box follows", new Column(10) { FitWidth = true, FitHeight = true, Padding = new(5, 7) }, "10 57 40 20; 5 7 50 40", "60 84" },
        { "but not below its least size", new Column(10) { FitHeight = true, MinSize = new(0, 90) },
            "130 70 40 20; 125 20 50 40", "300 90" },
        { "both follow the widest", new Column { FitWidth = true, FillWidth = true }, "0 80 50 20; 0 40 50 40", "50 100" },
    };

    [Theory]
    [MemberData(nameof(Arrangements))]
    public void Children_and_box_find_their_places(string because, Grid layout, string boxes, string size)
    {
        var holder = Holder(layout, Box(40, 20), Box(50, 40));
        // A child that fills its parent must take no place in the row and add nothing to the
        // fitted size.
        holder.Add(new SceneObject("backdrop") { Anchors = Anchors.Fill });
        screen.Add(holder);
        Loop.Frame(0.02);
        // The message shows the case and the boxes really found.
        Assert.True(boxes == Boxes(holder), $"{because}: {Boxes(holder)}");
        Assert.Equal(size, $"{holder.Width} {holder.Height}");
    }

    [Fact]
    public void A_grid_breaks_into_rows()
    {
        // Three columns with gaps of 10 across and 20 down: x is 0, 60 and 120, and the first row
        // stands at 40 + 20 = 60 above the second.
        var holder = Holder(new Grid(3, 10, 20) { FitWidth = true, FitHeight = true },
            [.. Enumerable.Range(0, 5).Select(_ => Box(50, 40))]);
        holder.Get<Layout>()!.ArrangeNow(); // also works for an object that isn't in the world
        Assert.Equal("0 60 50 40; 60 60 50 40; 120 60 50 40; 0 0 50 40; 60 0 50 40", Boxes(holder));
    }

    [Fact]
    public void What_changes_is_arranged_again_in_its_frame()
    {
        var inner = Holder(new Row { FitWidth = true, FitHeight = true }, Box(10, 10), Box(10, 10));
        var outer = Holder(new Column { FitHeight = true, Align = new(0, 1) }, inner, Box(10, 10));
        screen.Add(outer);
        Loop.Frame(0.02);
        Assert.Equal("0 10 20 10; 0 0 10 10", Boxes(outer));

        // The inner row grows to 40 by 30, and the outer column has to see that size in the same
        // frame, so the inner layout must be finished first.
        inner.Children[0].Size = new(30, 30);
        Loop.Frame(0.02);
        Assert.Equal("0 10 40 30; 0 0 10 10", Boxes(outer));

        // An inactive child takes no room, so the row shrinks to 10 by 10 and the column to 10 +
        // 10 = 20.
        inner.Children[0].Active = false;
        outer.Children[1].SiblingIndex = 0;
        Loop.Frame(0.02);
        Assert.Equal("0 10 10 10; 0 0 10 10", Boxes(outer));
        Assert.Equal(20, outer.Height);

        inner.Children[1].Height = 50; // changed, and moved to another parent before the layout was updated
        // Both the moved row and the parent it has left must be arranged again.
        inner.SetParent(screen);
        Loop.Frame(0.02);
        Assert.Equal(50, inner.Height);
        Assert.Equal(10, outer.Height);
    }
}
