namespace Zephra;

/// Hears what happens to the program as a whole.
public interface IApplicationEventListener
{
    /// Listeners with a smaller number hear it first.
    int callbackOrder => 0;

    void OnApplicationFocus(bool focused) { }
    void OnApplicationPause(bool paused) { }
    void OnApplicationQuit() { }
}
