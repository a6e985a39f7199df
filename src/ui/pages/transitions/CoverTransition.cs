namespace QarthModule.Lumio;

/// <summary>Covers the screen with one drawing while a page takes the place of another.</summary>
public abstract class CoverTransition<T>(string name) : IPageTransition where T : Drawable, new()
{
    const int CanvasOrder = 1000;

    SceneObject? canvas;

    public abstract Task TransitionIn(IPageHandler page);
    public abstract Task TransitionOut(IPageHandler outPage);
    public void End() => canvas?.Active = false;

    /// <summary>The cover moves once the task before it has ended.</summary>
    protected async Task Run(Func<T, Tween> move, Task? before = null)
    {
        // The canvas goes with its scene.
        if (canvas is null or { IsDestroyed: true })
        {
            canvas = Canvas.Screen(name, CanvasOrder);
            canvas.Add(new T());
            canvas.SetParent(null);
        }
        canvas.Active = true;
        var cover = canvas.Get<T>()!;
        if (before != null) await before;
        await move(cover);
    }
}
