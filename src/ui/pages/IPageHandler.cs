namespace QarthModule.Lumio;

/// <summary>A page as its manager sees it.</summary>
public interface IPageHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// <summary>The sky that the page stands in.</summary>
    Sky Sky { get; }

    /// <summary>The name of its object, by which it's opened.</summary>
    string GetName();
}
