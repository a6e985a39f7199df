using System.Numerics;

namespace Zephra;

/// <summary>A screen in one state, with data of its own. Build shows it on the stage, and runs until there's something to see.</summary>
public sealed record GalleryScreen(string Name, Action<Stage> Build)
{
    /// <summary>Begins with a new player: all saved data are deleted.</summary>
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
        .. FoundationScreens.All,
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

    /// <summary>Called before the first screen is shown, so that the player's own data aren't touched.</summary>
    public static void UseOwnData() => Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-gallery"));

    public static GalleryScreen? Find(string name) => Screens.FirstOrDefault(screen => screen.Name == name);

    /// <summary>Opens a popup in front of the evening sky, and usually waits until it doesn't move any more.</summary>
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
