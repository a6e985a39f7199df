namespace QarthModule.Lumio;

/// Hides the screen while one page takes the place of another: from the end of TransitionOut to the beginning of TransitionIn.
public interface IPageTransition
{
    /// Shows the page that has come.
    Task TransitionIn(IPageHandler page);

    /// Covers the page that goes.
    Task TransitionOut(IPageHandler outPage);

    /// The change is over, or was given up.
    void End();
}
