using System.Numerics;

namespace Zephra;

/// <summary>Fills a pager with grids of level buttons. Pages and buttons are reused when it's rebuilt.</summary>
public sealed class ScrollRectLevel(Func<SceneObject> levelKit, Func<SceneObject>? pageKit = null) : Component
{
    Vector2? kitSize;

    HorizontalScrollRectSnap Pager => Get<HorizontalScrollRectSnap>()!;

    /// <summary>
    /// Called for each page with its index, and for each level button with the index of the page and its own index there.
    /// </summary>
    public Action<int, SceneObject>? OnUpdatePage { get; init; }
    public Action<int, int, SceneObject>? OnUpdateLevel { get; init; }

    // ---- Settings for the next Rebuild ----

    public int PageCount { get; set => field = Math.Max(0, value); }

    /// <summary>The number of levels in a row. The height is the number of rows.</summary>
    public int Width { get; set => field = Math.Max(0, value); }
    public int Height { get; set => field = Math.Max(0, value); }

    /// <summary>The size of a page. It comes from the template for pages or, without one, from the view.</summary>
    public Vector2 PageSize => pageKit == null ? Owner.Size : kitSize ??= pageKit().Size;

    public void Rebuild(int pageCount, int colCount, int rowCount)
    {
        PageCount = pageCount;
        Width = colCount;
        Height = rowCount;
        Rebuild();
    }

    public void Rebuild()
    {
        int pageCount = Width == 0 || Height == 0 ? 0 : PageCount;
        var pages = Pager.Content.Children;
        while (pages.Count < pageCount) Pager.Content.Add(BuildPage(pages.Count));
        for (int i = 0; i < pages.Count; i++)
        {
            pages[i].Active = i < pageCount;
            if (i < pageCount) Fit(pages[i]);
        }
        UpdateLevels();
        Pager.Refresh();
    }

    SceneObject BuildPage(int index)
    {
        var page = pageKit?.Invoke() ?? new("", Owner.Width, Owner.Height);
        page.Name = $"Page {index}";
        page.Add(new Grid(1) { FillWidth = true, FillHeight = true });
        return page;
    }

    void Fit(SceneObject page)
    {
        page.Get<Grid>()!.Columns = Width;
        int count = Width * Height;
        while (page.Children.Count < count) page.Add(new SceneObject("Cell") { levelKit() });
        for (int i = 0; i < page.Children.Count; i++) page.Children[i].Active = i < count;
    }

    /// <summary>Calls the update callbacks for all pages and levels. Needed when the data that they show has changed.</summary>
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
