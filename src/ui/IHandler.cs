namespace QarthModule.Lumio;

/// <summary>The events in the life of a screen: a page, popup or overlay.</summary>
public interface IHandler
{
    /// <summary>Called when the screen is visible and about to move in. The parameter comes from the code that opens the screen.</summary>
    void OnWillEnter(object? param);
    void OnDidEnter(object? param);

    /// <summary>Called when the screen is about to move out.</summary>
    void OnWillLeave();
    /// <summary>Called when the screen is about to be hidden.</summary>
    void OnDidLeave();
}
