using System.Numerics;

namespace Zephra;

/// <summary>A screen of the game in one state. `Build` sets up the data for it, and shows it on the stage.</summary>
public sealed record GalleryScreen(string Name, Action<Stage> Build)
{
    /// <summary>Deletes all saved data, and shows the screen to a new player.</summary>
    public void Show(Stage stage)
    {
        Preferences.DeleteAll();
        PlayerState.Forget();
        Profile.SetUserLv(Profile.UsualUserLv);
        Build(stage);
    }

    public static GalleryScreen Popup(string name, Func<Task> open) => new(name, stage => Gallery.Popup(stage, open));
}

/// <summary>All screens of the game in their notable states, to look at, and for tests to draw.</summary>
public static class Gallery
{
    public static IReadOnlyList<GalleryScreen> Screens { get; } =
    [
        .. TextScreens.All,
        .. UiScreens.All,
        .. ListScreens.All,
        .. PlayScreens.All,
        .. BlockScreens.All,
        .. TokenScreens.All,
        .. ItemScreens.All,
        .. ServiceScreens.All,
        .. AccountScreens.All,
        .. ShopScreens.All,
        .. LobbyScreens.All,
        .. DailyScreens.All,
        .. LeaderboardScreens.All,
        .. TeamScreens.All,
        .. LevelScreens.All,
        .. EditorScreens.All,
        .. PlayFlowScreens.All,
        .. EventScreens.All,
        .. ContestScreens.All,
        .. RaceScreens.All,
        .. PassScreens.All,
        .. WindowScreens.All,
        .. DeveloperScreens.All,
    ];

    /// <summary>
    /// Opens saved data of the gallery's own, so that the player's aren't touched. Called before the first screen is shown.
    /// </summary>
    public static void UseOwnData() => Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-gallery"));

    public static GalleryScreen? Find(string name) => Screens.FirstOrDefault(screen => screen.Name == name);

    /// <summary>
    /// Opens a popup, and lets the game run for some seconds. One second is usually enough for the popup to come to rest.
    /// </summary>
    internal static void Popup(Stage stage, Func<Task> open, double seconds = 1)
    {
        open().Forget();
        stage.Seconds(seconds);
    }

    /// <summary>Closes a popup as players do: with Escape or, if that does nothing, with a tap beside the card.</summary>
    public static void LeaveCard(Stage stage)
    {
        var card = PopupManager.CurrentPopup;
        stage.Press(Key.Escape);
        if (PopupManager.CurrentPopup == card && !PopupManager.IsChanging) stage.Tap(new Vector2(0, -5));
    }
}
