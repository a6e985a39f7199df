namespace QarthModule.Lumio;

/// The life of a screen: a page, popup or overlay.
public interface IHandler
{
    /// It can be seen and is about to move in; the parameter comes from the code that opens it.
    void OnWillEnter(object? param);
    void OnDidEnter(object? param);

    /// It's about to move out.
    void OnWillLeave();
    /// It's about to be hidden.
    void OnDidLeave();
}
