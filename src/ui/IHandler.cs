namespace QarthModule.Lumio;

/// <summary>The events in the life of a screen: a page, popup or overlay.</summary>
public interface IHandler
{
    /// <summary>Called before the screen moves in. The parameter comes from the code that opens the screen.</summary>
    void OnWillEnter(object? param);
    void OnDidEnter(object? param);

    /// <summary>Called before the screen moves out.</summary>
    void OnWillLeave();
    /// <summary>Called when the screen has moved out.</summary>
    void OnDidLeave();
}
