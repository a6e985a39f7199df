using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Shows one of the game's screens with sample data. The player can use it as in the game.</summary>
sealed class SingleScreen(GalleryScreen screen) : Role
{
    public override string? Prepare()
    {
        Gallery.UseOwnData();
        return null;
    }

    public override void Begin(Window window)
    {
        var stage = new Stage((int)View.Window.X, (int)View.Window.Y);
        Startup.Register();
        screen.Show(stage);
        window.Show();
    }
}
