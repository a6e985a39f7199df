/*
 * Opens popups from a table of rows, taps the words beside a box and expects the number of ticked
 * toggles in the world to change.
 */
namespace Zephra.Game.Tests;

public sealed class ToggleRowTests
{
    readonly Stage stage = new();

    public static readonly TheoryData<Func<Task>, string> Rows = new()
    {
        { AccountDeletionPopup.Open, "Delete all my data" },
        { AccountDeletionPopup.Open, "Deleting doesn’t end them" },
        { LevelSettingPopup.Open, "Sound" },
    };

    /// <summary>Players click at the words as often as at the box.</summary>
    [Theory]
    [MemberData(nameof(Rows))]
    public void The_words_beside_a_box_tick_it(Func<Task> open, string words)
    {
        open().Forget();
        stage.Seconds(1);
        // Counted after the popup has had a second to open, so the toggles it brings along are in
        // both counts.
        int ticked = CountTicked();
        stage.Tap(World.All<Label>().Single(label => label.Text == words).Owner.WorldCenter);
        Assert.NotEqual(ticked, CountTicked());

        static int CountTicked() => World.All<Toggle>().Count(toggle => toggle.Value);
    }
}
