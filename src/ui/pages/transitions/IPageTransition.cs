namespace QarthModule.Lumio;

/// <summary>
/// Hides the screen while one page takes the place of another: from the end of <see cref="TransitionOut"/> to the beginning of
/// <see cref="TransitionIn"/>.
/// </summary>
public interface IPageTransition
{
    /// <summary>Shows the page that has come.</summary>
    Task TransitionIn(IPageHandler page);

    /// <summary>Covers the page that goes.</summary>
    Task TransitionOut(IPageHandler outPage);

    /// <summary>The change is over, or was given up.</summary>
    void End();
}
