namespace QarthModule.Lumio;

/// <summary>Covers the screen with a drawing while one page replaces another.</summary>
public abstract class CoverTransition<T>(string name) : IPageTransition where T : Drawable, new()
{
    const int CanvasOrder = 1000;

    SceneObject? canvas;

    public abstract Task TransitionIn(IPageHandler page);
    public abstract Task TransitionOut(IPageHandler outPage);
    public void End() => canvas?.Active = false;

    /// <summary>Shows the cover, waits for the task if there is one, and then moves the cover.</summary>
    protected async Task Run(Func<T, Tween> move, Task? before = null)
    {
        // The canvas is destroyed with its scene.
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
