using System.Numerics;

namespace Zephra;

/// <summary>
/// Scales the level editor's screens to the window. They're made for mouse and keyboard, so their controls can be smaller than the game's.
/// </summary>
public sealed class EditorScreen : Component, IFrame
{
    public const float Width = 1600, Height = 1000;

    public static SceneObject Build(string name)
    {
        var screen = new SceneObject(name, Width, Height) { new Canvas() };
        screen.Add(new EditorScreen()).OnFrame();
        return screen;
    }

    public void OnFrame()
    {
        var window = new Vector2(View.SafeArea.Width, View.SafeArea.Height) / View.Scale;
        float fit = Math.Min(window.X / Width, window.Y / Height);
        var size = window / fit;
        if (Owner.Size == size) return;
        Owner.Size = size;
        Owner.Scale = new(fit / Canvas.PerUnit);
    }
}
