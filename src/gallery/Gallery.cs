using System.Numerics;

namespace Zephra;

/// <summary>One screen in one state, with its own small data. Build puts it on the stage and plays on until it's worth a picture.</summary>
public sealed record GalleryScreen(string Name, Action<Stage> Build)
{
    /// <summary>Shows it to a new player, whatever was shown before: what is kept is deleted.</summary>
    public void Show(Stage stage)
    {
        Preferences.DeleteAll();
        PlayerState.Forget();
        Profile.SetUserLv(Profile.UsualUserLv);
        Build(stage);
    }

    public static GalleryScreen Popup(string name, Func<Task> open) => new(name, stage => Gallery.Popup(stage, open));
}

/// <summary>Every screen of the game and every notable state of it, to look at and for tests to draw.</summary>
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

    /// <summary>Before the first screen is shown, so that the player's own data are left alone.</summary>
    public static void UseOwnData() => Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-gallery"));

    public static GalleryScreen? Find(string name) => Screens.FirstOrDefault(screen => screen.Name == name);

    /// <summary>In front of the evening sky, usually when it has come to rest.</summary>
    internal static void Popup(Stage stage, Func<Task> open, double seconds = 1)
    {
        open().Forget();
        stage.Seconds(seconds);
    }

    /// <summary>As players do: with the back key, or with a tap beside the card where that does nothing.</summary>
    public static void LeaveCard(Stage stage)
    {
        var card = PopupManager.CurrentPopup;
        stage.Press(Key.Escape);
        if (PopupManager.CurrentPopup == card && !PopupManager.IsChanging) stage.Tap(new Vector2(0, -5));
    }
}
