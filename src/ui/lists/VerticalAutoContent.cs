namespace Zephra;

/// <summary>Knows the heights of a list's items, and supplies an object for each that comes into view.</summary>
public interface IAutoContentGenerator
{
    void OnRelease(SceneObject item);
    SceneObject? OnInstantiate();
    void OnUpdateItemInfo(int index, SceneObject item);
    float GetTotalSize();
    float GetSize(int index);
}

/// <summary>A list with one item below the other, as wide as its view. A generator supplies the items.</summary>
public sealed class VerticalAutoContent : TableView
{
    /// <summary>
    /// The largest rounding error of one addition, as a share of the sum. Because of it, the sum of thousands of heights isn't exactly the
    /// total height.
    /// </summary>
    const double Rounding = 1.0 / (1 << 24);

    public VerticalAutoContent(SceneObject content) : base(content)
    {
        OnGetTotalCellItemCount += Count;
        OnGetCellItemSize += index => new(Owner.Width, Generator!.GetSize(index));
        OnGetCellItem += Create;
        OnReleaseCellItem += item => Generator!.OnRelease(item);
    }

    public IAutoContentGenerator? Generator { get; private set; }

    /// <summary>Sets the source of the items, and builds the list anew. Null empties the list.</summary>
    public void SetGenerator(IAutoContentGenerator? generator)
    {
        ClearAllCells();
        Generator = generator;
        RefreshAll();
    }

    /// <summary>Gives all objects back to the generator, and builds the list anew.</summary>
    public void ClearCells() => RefreshAll();

    /// <summary>
    /// Returns the number of items. The generator only tells their heights, so they're added up until they reach the total.
    /// </summary>
    int Count()
    {
        int count = 0;
        double end = 0, missed = 0, total = Generator?.GetTotalSize() ?? 0;
        for (float size = 0; total - end > Math.Min(size / 2, missed); missed += end * Rounding, count++)
        {
            size = Generator!.GetSize(count);
            if (size <= 0) throw new InvalidOperationException($"displayedMax Must Increase: {end}");
            end += size;
        }
        return count;
    }

    SceneObject Create(int index)
    {
        var item = Generator!.OnInstantiate() ?? throw new InvalidOperationException($"Cannot Instantiate: {index}");
        item.SetParent(Content);
        item.Size = new(Owner.Width, Generator.GetSize(index));
        item.Active = true;
        Generator.OnUpdateItemInfo(index, item);
        return item;
    }
}
