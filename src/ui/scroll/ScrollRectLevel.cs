namespace Zephra;

/// Fills a pager with grids of level buttons. What it has made stays for the next time.
public sealed class ScrollRectLevel(Func<SceneObject> levelKit) : Component
{
    /// Fills a page, by its index, and a level button, by the page's index and its own on the page.
    public Action<int, SceneObject>? OnUpdatePage { get; init; }
    public Action<int, int, SceneObject>? OnUpdateLevel { get; init; }

    public void Rebuild(int pageCount, int colCount, int rowCount)
    {
        if (colCount == 0 || rowCount == 0) pageCount = 0;
        var pager = Get<HorizontalScrollRectSnap>()!;
        var pages = pager.Content.Children;
        while (pages.Count < pageCount)
            pager.Content.Add(new SceneObject($"Page {pages.Count}", Owner.Width, Owner.Height) { new Grid(colCount) { FillWidth = true, FillHeight = true } });
        for (int page = 0; page < pages.Count; page++)
        {
            pages[page].Active = page < pageCount;
            if (page < pageCount) Fill(page, pages[page], colCount, rowCount);
        }
        pager.Refresh();
    }

    void Fill(int index, SceneObject page, int colCount, int rowCount)
    {
        page.Get<Grid>()!.Columns = colCount;
        OnUpdatePage?.Invoke(index, page);
        int count = colCount * rowCount;
        while (page.Children.Count < count) page.Add(new SceneObject("Cell") { levelKit() });
        for (int level = 0; level < page.Children.Count; level++)
        {
            var cell = page.Children[level];
            cell.Active = level < count;
            if (level < count) OnUpdateLevel?.Invoke(index, level, cell.Children[0]);
        }
    }
}
