/*
 * Checks two lists that create just the cells near their view: TableView, which asks through
 * events, and VerticalAutoContent, which asks a generator. Show builds a table whose handlers lend
 * cells from a small pool and take them back. The fields taken, free and made record this traffic,
 * so the tests can tell which cells exist and how many were ever created. Show has to run before
 * table or Middle is used. Positions are measured from the middle of the view, with y upwards.
 */
using System.Drawing;
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class TableViewTests
{
    /// <summary>
    /// Length of one canvas unit in the world, for drags that are given in world units.
    /// </summary>
    const float Unit = 1 / Canvas.PerUnit;

    readonly Stage stage = new();
    readonly SceneObject screen = Canvas.Screen("screen", 0);
    /// <summary>
    /// Indices of the cells now lent, in the order in which the table asked for them.
    /// </summary>
    readonly List<string> taken = [];
    readonly List<SceneObject> free = [];
    TableView table = null!;
    int made;

    /// <summary>Shows a table in a view of 300 x 200.</summary>
    void Show(int count, Func<int, Vector2> sizeOf, TableView.ItemAlign align = default, bool horizontal = false)
    {
        var content = new SceneObject("content");
        table = new(content) { Align = align, Spacing = new(10), Horizontal = horizontal, Vertical = !horizontal };
        table.OnGetTotalCellItemCount += () => count;
        table.OnGetCellItemSize += sizeOf;
        table.OnGetCellItem += index =>
        {
            // Counts a cell just when the pool has none to give, so made is the largest number
            // that was needed at once.
            if (free.Count == 0) made++;
            var cell = free.Count > 0 ? free[^1] : new SceneObject("");
            free.Remove(cell);
            cell.Name = $"{index}";
            cell.Size = sizeOf(index);
            cell.SetParent(content);
            taken.Add(cell.Name);
            return cell;
        };
        table.OnReleaseCellItem += cell =>
        {
            // The name is still the index under which the cell was lent; it changes at the next
            // loan.
            taken.Remove(cell.Name);
            free.Add(cell);
        };
        screen.Add(new SceneObject("table", 300, 200) { table, content });
        screen.SetParent(null);
        table.RefreshAll();
    }

    void Show(int count, float width, float height) => Show(count, _ => new(width, height));

    /// <summary>The centre of a cell, relative to the middle of the view.</summary>
    Vector2 Middle(int index)
    {
        // A cell exists only near the view, so the index must be one that is shown, or GetListItem
        // gives null.
        var cell = table.GetListItem(index)!;
        return Vector2.Round(table.Owner.FromWorld(cell.WorldCenter));
    }

    [Fact]
    public void Cells_stand_side_by_side_while_they_fit()
    {
        Show(3, 100, 50);
        // Three cells would need 3 * 100 + 2 * 10 = 320 of 300, so two share a row: 210 wide, and
        // two rows make 50 + 10 + 50 = 110 high.
        Assert.Equal(new(210, 110), table.Content.Size);
        // The argument is the index of a cell, not of a row: cells 0 and 1 give the first row, and
        // an index past the end gives the last one.
        Assert.Equal(new RectangleF(0, 0, 210, 50), table.GetGroupRect(1));
        Assert.Equal(new RectangleF(0, -60, 100, 50), table.GetGroupRect(2));
        Assert.Equal(table.GetGroupRect(2), table.GetGroupRect(99));
        // The rows are centred: from -105, the second cell reaches from 5 to 105. Its middle is 25
        // below the top edge at 100.
        Assert.Equal(new(55, 75), Middle(1));
        Assert.Equal(new(-55, 15), Middle(2));
    }

    [Theory]
    [InlineData(TableView.ItemAlign.LeftOrTop, false, 0, 1)]
    [InlineData(TableView.ItemAlign.RightOrBottom, false, 0, -1)]
    [InlineData(TableView.ItemAlign.LeftOrTop, true, -1, 0)]
    [InlineData(TableView.ItemAlign.RightOrBottom, true, 1, 0)]
    public void A_list_grows_from_each_side(TableView.ItemAlign align, bool horizontal, int x, int y)
    {
        Show(100, _ => new(200, 200), align, horizontal);
        // Middle of a cell that touches the starting edge. Sideways that is (300 - 200) / 2 = 50
        // from the centre; upwards it is 0, as the cell fills the height.
        Vector2 toStart = new(x, y), atStart = toStart * (table.Owner.Size - new Vector2(200)) / 2;
        Assert.Equal(atStart, Middle(0));
        // In the upright list this cell lies 10 units outside the view and must exist already.
        Assert.Equal(atStart - 210 * toStart, Middle(1));

        table.FocusItem(99, 1, 0.5f);
        stage.Seconds(0.6);
        Assert.Equal(-atStart, Middle(99));
        Assert.Null(table.GetListItem(97));
        table.FocusItem(50, 0, 0);
        Assert.Equal(atStart, Middle(50));
        Assert.Equal(["50", "51"], taken.Take(2));
        // Cell 0 is asked to the far edge, but the list doesn't scroll past its start.
        table.FocusItem(0, 1, 0);
        Assert.Equal(atStart, Middle(0));
    }

    [Fact]
    public void Only_cells_in_view_exist_however_far_the_list_is_scrolled()
    {
        Show(10_000, 300, 40);
        for (int i = 0; i < 2000; i++)
        {
            // A step of 77 is longer than a cell with its gap, 50, so cells must also be right
            // when the scroll jumps over some.
            table.Content.Offset += new Vector2(0, 77);
            stage.Frames();
            Assert.InRange(taken.Count, 5, 7);
        }
        // After 2000 steps no more cells were made than are shown at once: they are used again.
        Assert.InRange(made, 5, 7);
        Assert.Equal(2000 * 77 / 50, taken.Min(int.Parse));
    }

    [Fact]
    public void A_cell_taller_than_the_view_stays_while_any_of_it_is_seen()
    {
        Show(5, 300, 1000);
        table.Content.Offset = new(0, 1500);
        stage.Frames();
        // Cell 1 reaches from 1010 to 2010 and the view from 1500 to 1700, so neither end of the
        // cell is in sight.
        Assert.Equal(["1"], taken);
    }

    [Fact]
    public void A_list_that_has_become_shorter_shows_its_end()
    {
        int count = 100;
        Show(0, 300, 40);
        Assert.Empty(taken);
        Assert.Equal(default, table.Content.Size);
        // Both handlers are now called, and the result of the last one counts, so this replaces
        // the 0 given to Show. It reads the variable anew each time, which lets the test shorten
        // the list below.
        table.OnGetTotalCellItemCount += () => count;
        table.RefreshAll(true, 99, 1);
        Assert.Contains("99", taken);
        count = 10;
        table.RefreshAll();
        stage.Frames();
        // The last cell rests on the lower edge: -100 + 40 / 2. A further refresh must not move
        // it.
        Assert.Equal(-80, Middle(9).Y);
        Assert.InRange(taken.Count, 4, 6);
        table.RefreshAll();
        Assert.Equal(-80, Middle(9).Y);
    }

    [Fact]
    public void The_player_stops_a_list_that_moves_by_itself()
    {
        Show(100, 300, 40);
        table.FocusItem(99, 1, 1);
        stage.Seconds(0.3);
        stage.Drag(new(0, 0), new(0, -50 * Unit));
        // The animation would have arrived at cell 99 by now, had the drag not ended it.
        stage.Seconds(1);
        Assert.Null(table.GetListItem(99));
    }

    [Fact]
    public void Cells_beside_a_smaller_viewport_are_seen_too()
    {
        Show(100, 300, 40);
        // This viewport covers the lower half of the table, from -100 to 0.
        var view = new SceneObject("view", 300, 100) { Offset = new(0, -50) };
        table.Owner.Add(view);
        table.Content.SetParent(view);
        table.Viewport = view;
        table.FocusItem(10, 0, 0);
        Assert.Equal(-20, Middle(10).Y);
        // Cell 8 lies above the viewport but within the table, so it must exist. Focusing goes by
        // the viewport: cell 10 starts at its top edge, 0.
        Assert.Equal(80, Middle(8).Y);
        Assert.Equal(-120, Middle(12).Y);
    }

    sealed class Rows(float height) : IAutoContentGenerator
    {
        public readonly List<SceneObject> Lent = [];
        /// <summary>
        /// The generator tells no number of rows; the list finds the end from this total, here 100
        /// rows of 50.
        /// </summary>
        public float GetTotalSize() => 5000;
        public float GetSize(int index) => height;
        public void OnUpdateItemInfo(int index, SceneObject item) => item.Name = $"{index}";
        public void OnRelease(SceneObject item) => Lent.Remove(item);

        public SceneObject OnInstantiate()
        {
            Lent.Add(new(""));
            return Lent[^1];
        }
    }

    [Fact]
    public void A_generator_lends_what_is_in_view()
    {
        var content = new SceneObject("content");
        var list = new VerticalAutoContent(content);
        screen.Add(new SceneObject("list", 300, 190) { list, content });
        screen.SetParent(null);
        var rows = new Rows(50);
        list.SetGenerator(rows);
        // The view of 190 cuts through row 3, which reaches from 150 to 200. Scrolled by 1030 it
        // shows 1030 to 1220, thus rows 20 to 24.
        Assert.Equal((5000, "0 1 2 3"), (content.Height, rows.Lent.Select(row => row.Name).Join(" ")));
        content.Y += 1030;
        stage.Frames();
        Assert.Equal("20 21 22 23 24", rows.Lent.Select(row => row.Name).Join(" "));
        list.SetGenerator(null);
        Assert.Equal((0, 0), (content.Height, rows.Lent.Count));
        // Rows without height would never add up to the total, so the list refuses them.
        Assert.Throws<InvalidOperationException>(() => list.SetGenerator(new Rows(0)));
    }

    /// <summary>Tells the total height exactly, or as a sum of floats with its rounding errors.</summary>
    sealed class Heights(float[] heights, bool isSum) : IAutoContentGenerator
    {
        /// <summary>
        /// One more than the highest index asked for, which is the number of items the list
        /// believes in.
        /// </summary>
        public int Asked;

        public float GetTotalSize()
        {
            float sum = 0;
            foreach (float height in heights) sum += height;
            // Near 210300, the total of 3000 items of 70.1, neighbouring floats are 1/64 apart.
            // Adding up in float gathers such errors, while the sum in double is rounded once.
            return isSum ? sum : (float)heights.Sum(height => (double)height);
        }

        public float GetSize(int index)
        {
            Asked = Math.Max(Asked, index + 1);
            return heights[index];
        }

        public void OnUpdateItemInfo(int index, SceneObject item) { }
        public void OnRelease(SceneObject item) => item.Destroy();
        public SceneObject OnInstantiate() => new("");
    }

    [Theory]
    [InlineData(3000, 70.1f, 70.1f), InlineData(3000, 33.3f, 33.3f), InlineData(1000, 70.1f, 20), InlineData(3, 100, 1)]
    [InlineData(300, 100, 1), InlineData(120, 70.1f, 0.1f)]
    public void A_list_ends_with_its_last_item_though_the_heights_do_not_add_up_exactly(int count, float height, float lastHeight)
    {
        var list = new VerticalAutoContent(new("content"));
        screen.Add(new SceneObject("list", 300, 190) { list, list.Content });
        screen.SetParent(null);
        foreach (bool isSum in (bool[])[false, true])
        {
            var heights = new Heights([.. Enumerable.Repeat(height, count - 1), lastHeight], isSum);
            list.SetGenerator(heights);
            // The list must neither leave out a small last item, such as the 1 after 200, nor ask
            // for one more, which would run past the array.
            Assert.Equal(count, heights.Asked);
        }
    }
}
