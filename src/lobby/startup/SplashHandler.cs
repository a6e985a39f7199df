namespace Zephra;

/// <summary>The game's first picture. It stays until the program has run for a second; meanwhile the next pictures are prepared.</summary>
public sealed class SplashHandler : Component
{
    const double Seconds = 1;

    public static SceneObject Build()
    {
        var screen = Picture("splash");
        screen.Add(new SplashHandler());
        return screen;
    }

    /// <summary>Builds the splash picture. The loading screen begins with the same picture.</summary>
    public static SceneObject Picture(string name)
    {
        var screen = Canvas.Screen(name, 0);
        screen.Mill();
        screen.Kite(90, 474, 53, 16);
        screen.Kite(516, 435, 40, -14);
        screen.Picture("img_logo", 46, 119, 548, 190);
        return screen;
    }

    protected override void OnFirstFrame()
    {
        Task.Run(Root.Prepare).Forget();
        foreach (string set in (string[])["ui", "scene", "board"]) Sprites.Prepare(set);
        GoOn().Forget();
    }

    static async Task GoOn()
    {
        // Draw the first picture before the next scene is built, even if a slow computer has taken the whole second to get here.
        await After.Frame();
        await After.Until(() => Clock.SinceStart >= Seconds);
        Scenes.Load("Loading");
    }
}
