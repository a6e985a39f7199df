namespace QarthModule.Lumio;

/// Hides the screen while one page takes the place of another.
public interface IPageTransition
{
    /// Shows the page that has come.
    Task TransitionIn(IPageHandler page);

    /// Covers the page that goes.
    Task TransitionOut(IPageHandler outPage);
}
