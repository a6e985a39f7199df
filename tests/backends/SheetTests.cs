/*
 * Tests what SolverResultLogger and GoogleSheetManager leave on disk when they write sheets
 * through the test backend. Rows are queued on a logger, Stage.Until waits for the write and gives
 * its success, and Read then fetches the CSV file from the backend's folder for comparison.
 */
namespace Zephra.Backends.Tests;

public sealed class SheetTests : TestServices
{
    static readonly SheetTitles header = new("Level", "Cleared");

    /// <summary>
    /// Line ends become "|", so one string also shows whether the last row was ended.
    /// </summary>
    string Read(string sheet) => File.ReadAllText(Path.Combine(Backend.Folder, "sheets", $"solver.{sheet}.csv")).ReplaceLineEndings("|");

    [Fact]
    public void A_run_writes_below_the_last_one()
    {
        // Each run has a new logger with the same header, yet the header is expected only once.
        for (int run = 0; run < 2; run++)
        {
            var logger = new SolverResultLogger("solver", "run", header);
            logger.Add(new SheetTitles("1", "True"));
            logger.Add(new SheetTitles("2", "a \"b\", c"));
            Assert.True(Stage.Until(logger.Finish()));
        }
        // A field with quotes or a comma is put in quotes, and its inner quotes are doubled.
        const string rows = "1,True|2,\"a \"\"b\"\", c\"|";
        Assert.Equal($"Level,Cleared|{rows}{rows}", Read("run"));
    }

    /// <summary>Another program has saved the sheet, without a line end after its last row.</summary>
    [Fact]
    public void A_sheet_from_elsewhere_keeps_its_last_row()
    {
        string folder = Path.Combine(Backend.Folder, "sheets");
        Directory.CreateDirectory(folder);
        // Without a line end here, plain appending would give "1,True2,False".
        File.WriteAllText(Path.Combine(folder, "solver.run.csv"), "Level,Cleared\n1,True");
        var logger = new SolverResultLogger("solver", "run", header);
        logger.Add(new SheetTitles("2", "False"));
        Assert.True(Stage.Until(logger.Finish()));
        Assert.Equal("Level,Cleared|1,True|2,False|", Read("run"));
    }

    [Fact]
    public void A_row_may_have_its_place()
    {
        for (int run = 0; run < 2; run++)
        {
            var logger = new SolverResultLogger("solver", "places", header);
            var later = logger.SetRow(3, 2, new SheetTitles("b"));
            Assert.True(Stage.Until(logger.SetRange(2, 1, [new SheetTitles("1"), new SheetTitles("2")])));
            Assert.True(Stage.Until(later));
        }
        Assert.Equal("Level,Cleared|1|2,b|1|2,b|", Read("places"));
    }

    [Fact]
    public void Rows_wait_for_a_service_that_fails()
    {
        var logger = new SolverResultLogger("solver", "run", header);
        Backend.Faults["sheets"] = Fault.Failing;
        logger.Add(new SheetTitles("1", "True"));
        // The failed write must keep its row: the next Finish writes both, in order.
        Assert.False(Stage.Until(logger.Finish()));
        Backend.Faults["sheets"] = Fault.None;
        logger.Add(new SheetTitles("2", "False"));
        Assert.True(Stage.Until(logger.Finish()));
        Assert.Equal("Level,Cleared|1,True|2,False|", Read("run"));
    }

    [Fact]
    public void A_name_never_leads_out_of_the_folder()
    {
        var sheets = new GoogleSheetManager("../../out");
        Assert.True(Stage.Until(sheets.CreateSheet("/../../out")));
        // Both names contain "../", but the one file made is still in the sheets folder.
        Assert.Single(Directory.GetFiles(Path.Combine(Backend.Folder, "sheets")));
        Assert.False(Stage.Until(sheets.SetRow("x", int.MaxValue, 1, ["far"])));
        // The far row mustn't keep the service busy for ever: SetRow would return false in that case, too.
        Assert.Equal(true, Stage.Until(sheets.HasSheet("/../../out")));
    }
}
