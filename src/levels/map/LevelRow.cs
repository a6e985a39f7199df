namespace Zephra;

/// <summary>A row of the level map.</summary>
public sealed class LevelRow : Component
{
    readonly LevelWidget[] widgets = [.. Enumerable.Range(0, LevelWidget.Columns).Select(_ => new LevelWidget())];

    public static SceneObject Build()
    {
        var row = new LevelRow();
        var made = new SceneObject(nameof(LevelRow), LevelWidget.Columns * LevelWidget.Width, LevelWidget.Height) { row };
        foreach (var widget in row.widgets) made.Add(widget.Owner);
        return made;
    }

    /// <summary>Shows the levels of this row. Every second row runs from right to left. The last one may have fewer levels.</summary>
    public void Init(int row)
    {
        var levels = Root.Data.pack.levelRecords;
        for (int i = 0; i < widgets.Length; i++)
        {
            int place = row % 2 == 0 ? i : widgets.Length - 1 - i, index = row * widgets.Length + i;
            var widget = widgets[i];
            Owner.Put(widget.Owner, place * LevelWidget.Width, 0, LevelWidget.Width, LevelWidget.Height);
            widget.Owner.Active = index < levels.Count;
            if (widget.Owner.Active) widget.Init(levels[index]);
        }
    }
}
