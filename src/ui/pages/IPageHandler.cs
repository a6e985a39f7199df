namespace QarthModule.Lumio;

/// <summary>The members of a page that the page manager uses.</summary>
public interface IPageHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// <summary>The background of the page.</summary>
    Sky Sky { get; }

    /// <summary>Returns the name of the page's object, by which the page is opened.</summary>
    string GetName();
}
