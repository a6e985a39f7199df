namespace Zephra;

/// <summary>A listener of <see cref="ApplicationEventHelper"/>.</summary>
public interface IApplicationEventListener
{
    /// <summary>Listeners with a smaller number are called first.</summary>
    int callbackOrder => 0;

    void OnApplicationFocus(bool focused) { }
    void OnApplicationPause(bool paused) { }
    void OnApplicationQuit() { }
}
