using Zephra.Engine;

namespace Zephra;

/// One screen in one state, with its own small data. Show builds it on the stage and plays on until it's worth a picture.
public sealed record GalleryScreen(string Name, Action<Stage> Show);

/// Every screen of the game and every notable state of it, to look at and for tests to draw.
public static class Gallery
{
    public static IReadOnlyList<GalleryScreen> Screens { get; } = [.. FoundationScreens.All, .. PlayScreens.All];

    public static GalleryScreen? Find(string name) => Screens.FirstOrDefault(screen => screen.Name == name);
}
