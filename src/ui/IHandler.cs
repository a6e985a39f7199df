namespace QarthModule.Lumio;

/// <summary>The life of a screen: a page, popup or overlay.</summary>
public interface IHandler
{
    /// <summary>It can be seen and is about to move in; the parameter comes from the code that opens it.</summary>
    void OnWillEnter(object? param);
    void OnDidEnter(object? param);

    /// <summary>It's about to move out.</summary>
    void OnWillLeave();
    /// <summary>It's about to be hidden.</summary>
    void OnDidLeave();
}
