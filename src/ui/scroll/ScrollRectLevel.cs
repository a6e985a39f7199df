namespace Zephra;

/// <summary>Fills a pager with grids of level buttons. What it has made stays for the next time.</summary>
public sealed class ScrollRectLevel(Func<SceneObject> levelKit, Func<SceneObject>? pageKit = null) : Component
{
    HorizontalScrollRectSnap Pager => Get<HorizontalScrollRectSnap>()!;

    /// <summary>Fills a page, by its index, and a level button, by the page's index and its own on the page.</summary>
    public Action<int, SceneObject>? OnUpdatePage { get; init; }
    public Action<int, int, SceneObject>? OnUpdateLevel { get; init; }

    public void Rebuild(int pageCount, int colCount, int rowCount)
    {
        if (colCount == 0 || rowCount == 0) pageCount = 0;
        var pages = Pager.Content.Children;
        while (pages.Count < pageCount) Pager.Content.Add(BuildPage(pages.Count));
        for (int i = 0; i < pages.Count; i++)
        {
            pages[i].Active = i < pageCount;
            if (i < pageCount) Fit(pages[i], colCount, rowCount);
        }
        UpdateLevels();
        Pager.Refresh();
    }

    /// <summary>As large as the view, unless there's a kit for it.</summary>
    SceneObject BuildPage(int index)
    {
        var page = pageKit?.Invoke() ?? new("", Owner.Width, Owner.Height);
        page.Name = $"Page {index}";
        page.Add(new Grid(1) { FillWidth = true, FillHeight = true });
        return page;
    }

    void Fit(SceneObject page, int colCount, int rowCount)
    {
        page.Get<Grid>()!.Columns = colCount;
        int count = colCount * rowCount;
        while (page.Children.Count < count) page.Add(new SceneObject("Cell") { levelKit() });
        for (int i = 0; i < page.Children.Count; i++) page.Children[i].Active = i < count;
    }

    /// <summary>Tells of all pages and levels again, when what they show has changed.</summary>
    public void UpdateLevels()
    {
        var pages = Pager.Content.Children;
        for (int page = 0; page < pages.Count && pages[page].Active; page++)
        {
            OnUpdatePage?.Invoke(page, pages[page]);
            var cells = pages[page].Children;
            for (int level = 0; level < cells.Count && cells[level].Active; level++)
                OnUpdateLevel?.Invoke(page, level, cells[level].Children[0]);
        }
    }
}
