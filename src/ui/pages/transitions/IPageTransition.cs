namespace QarthModule.Lumio;

/// <summary>
/// Hides the screen while one page replaces another: from the end of <see cref="TransitionOut"/> to the beginning of
/// <see cref="TransitionIn"/>.
/// </summary>
public interface IPageTransition
{
    /// <summary>Uncovers the new page.</summary>
    Task TransitionIn(IPageHandler page);

    /// <summary>Covers the old page.</summary>
    Task TransitionOut(IPageHandler outPage);

    /// <summary>Called when the change is over or was cancelled.</summary>
    void End();
}
