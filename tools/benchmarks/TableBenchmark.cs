/*
 * Times the complete refresh of a table, then its frames while it scrolls. Run adds the row's
 * template first, under the name that Measure's handler passes to Pool. Each call of Measure
 * starts with a new stage and table, so the two lengths don't share rows on screen.
 */
using System.Diagnostics;
using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long it takes to build a list, and to scroll it by one row. Neither may depend on the length of the list.
/// </summary>
static class TableBenchmark
{
    const int Frames = 2000;
    const string RowName = "benchmark row";
    static readonly Vector2 row = new(612, 84);

    public static void Run(TextWriter output)
    {
        Templates.Add(RowName, () => new SceneObject(RowName, row.X, row.Y) { new Picture("ui_row"), new Button() });
        Measure(100); // lets the runtime optimise the code
        foreach (int rows in (int[])[100, 10_000])
        {
            var (refresh, frame, bytes) = Measure(rows);
            output.WriteLine($"table-refresh-{rows}-rows {refresh:0.0} us");
            output.WriteLine($"table-scroll-{rows}-rows {frame:0.0} us");
            output.WriteLine($"table-scroll-{rows}-rows-allocated {bytes} bytes");
        }
    }

    static (double Refresh, double Frame, long Bytes) Measure(int rows)
    {
        new Stage();
        Startup.Register();
        var content = new SceneObject("content");
        var table = new TableView(content) { Spacing = new(8) };
        table.OnGetTotalCellItemCount += () => rows;
        table.OnGetCellItemSize += _ => row;
        table.OnGetCellItem += _ => Pool.GetItem(RowName, content);
        table.OnReleaseCellItem += Pool.Abandon;
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("table", 612, 800) { table, new Clip(), content });
        screen.SetParent(null);

        long start = Stopwatch.GetTimestamp();
        table.RefreshAll();
        double refresh = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        // Each frame moves on by 84, a row's height, and the remainder leads back to the top at
        // the content's end. The 2,000 frames cover 168,000 units.
        var costs = FrameCosts.Measure(Frames, _ => content.Offset = new(0, (content.Offset.Y + row.Y) % content.Height));
        // MedianWork is in milliseconds, hence the factor, and leaves out drawing; Bytes includes
        // what drawing allocates.
        return (refresh, costs.MedianWork * 1000, costs.Bytes);
    }
}
