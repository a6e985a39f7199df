/*
 * Builds the panel of buttons for work on a whole folder, and touches no file itself. Export runs
 * its callback directly; the other buttons hand `change` a text and an action on a batch. EditPage
 * shows that text as a question, and creates the batch and runs the action only if the user
 * agrees.
 */
namespace Zephra;

/// <summary>
/// Buttons that act on all levels of a folder at once. Most of them rewrite many files, so they have a panel of their own.
/// </summary>
public sealed class EditorBatchPanel
{
    public EditorBatchPanel(SceneObject on, float x, Action export, Action<string, Action<LevelBatch>> change)
    {
        // Only the texts use these ranges: SaveAgain and MultiplyLife get no level numbers from
        // here.
        var (saved, multiplied) = (LevelBatch.SavedAgain, LevelBatch.Multiplied);
        var panel = on.EditPanel("ALL LEVELS", x, 646, 288, 342);
        Describe("Spreadsheet", LevelSpreadsheet.File, 38);
        panel.EditButton("export", "Export", 186, 42, 86, export);
        panel.EditLine(92);

        Describe("Add 5 rows", "from level", 106);
        var first = panel.NumberField("firstLevel", 118, 111, 58);
        first.Value = "1";
        panel.EditButton("addRows", "Add", 186, 111, 86, () =>
        {
            // Read once per tap, so the question and the batch share one number. Text that isn't a
            // whole number, such as an empty field, counts as 1.
            int from = int.TryParse(first.Value, out int number) ? number : 1;
            change($"Every level from {from} on gets\nfive empty rows below its blocks.", batch => batch.AddRows(from));
        });
        panel.EditLine(164);

        Describe("Save again", $"levels {saved.First} to {saved.Last}", 178);
        panel.EditButton("saveAgain", "Run", 186, 182, 86, () =>
            change($"Levels {saved.First} to {saved.Last} are written anew, as they are.", batch => batch.SaveAgain()));
        panel.EditLine(232);

        Describe("Life × 1.43", $"levels {multiplied.First} to {multiplied.Last}", 246);
        panel.EditButton("multiply", "Run", 186, 250, 86, () =>
            change($"Most blocks of levels {multiplied.First} to {multiplied.Last} get\n1.43 times the life.",
                batch => batch.MultiplyLife()));

        var warning = panel.Plate("warning", 16, 298, 256, 32, new(0xFF40204E), new(0xFF40204E), 8);
        warning.Picture("icon_warning", 8, 7, 19, 17);
        warning.Words("They rewrite the files.", 36, 4, 210, 14.5f, new(0xFFFFC3B0));

        void Describe(string title, string text, float y)
        {
            // For y = 38 the lines are at 38 and 59. The button beside them has its own y, 4 or 5
            // more, so move both together.
            panel.Words(title, 16, y, 170, color: new(0xFFE4DCFF));
            panel.Words(text, 16, y + 21, 170, 14, EditorLook.Head);
        }
    }
}
