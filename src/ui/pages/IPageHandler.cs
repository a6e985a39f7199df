namespace QarthModule.Lumio;

/// A page as its manager sees it.
public interface IPageHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// The sky that the page stands in.
    Sky Sky { get; }

    /// The name of its object, by which it's opened.
    string GetName();
}
