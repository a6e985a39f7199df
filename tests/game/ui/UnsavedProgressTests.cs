/*
 * Tests the popup that appears when progress can't be saved. The constructor puts a file where the
 * preferences are to have their folder, so a flush has nowhere to write. Reach then changes a
 * value and flushes it, and Shown tells which popup has come of it.
 */
namespace Zephra.Game.Tests;

public sealed class UnsavedProgressTests : UiWorld, IDisposable
{
    readonly string folder = Path.Combine(Folders.Data, Path.GetRandomFileName());

    public UnsavedProgressTests()
    {
        Directory.CreateDirectory(Folders.Data);
        File.WriteAllText(folder, "no folder");
        Preferences.Open(folder);
        PageManager.ChangeImmediate("Home");
        stage.Frames(2);
    }

    public void Dispose() => Preferences.Open(Folders.Data);

    /// <summary>
    /// The result isn't null while a popup is changing, so Assert.Null also proves that the change
    /// is over.
    /// </summary>
    static string? Shown => PopupManager.IsChanging ? "" : PopupManager.CurrentPopup?.GetName();

    void Reach(int coins)
    {
        Preferences.SetInt("coins", coins);
        Preferences.Flush();
        stage.Seconds(1);
    }

    [Fact]
    public void The_player_is_told_once_and_again_on_leaving()
    {
        Assert.Null(Shown);
        Reach(1);
        Assert.Equal(nameof(UnsavedPopup), Shown);
        stage.Tap("btnOk");
        stage.Seconds(1);
        Reach(2);
        Assert.Null(Shown);

        // Quitting is held back twice: after greenBtn the game still runs and the next Quit is
        // stopped again, while redBtn lets it end.
        App.Quit();
        stage.Seconds(1);
        Assert.False(App.IsQuitting);
        stage.Tap("greenBtn");
        stage.Seconds(1);
        App.Quit();
        stage.Seconds(1);
        Assert.False(App.IsQuitting);
        stage.Tap("redBtn");
        stage.Seconds(1);
        Assert.True(App.IsQuitting);
    }

    [Fact]
    public void Nothing_is_asked_when_the_disk_has_room_again()
    {
        Reach(1);
        // With the file gone, the path can become a folder, so quitting saves the coins without
        // asking.
        File.Delete(folder);
        App.Quit();
        Assert.True(App.IsQuitting);
        Assert.Equal(1, new PreferenceStore(folder).GetInt("coins"));
    }
}
