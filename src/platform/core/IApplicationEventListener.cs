namespace Zephra;

/// <summary>Hears what happens to the program as a whole.</summary>
public interface IApplicationEventListener
{
    /// <summary>Listeners with a smaller number hear it first.</summary>
    int callbackOrder => 0;

    void OnApplicationFocus(bool focused) { }
    void OnApplicationPause(bool paused) { }
    void OnApplicationQuit() { }
}
