namespace Zephra;

/// <summary>A component that updates its object to show the current data.</summary>
public interface IHandlerBase
{
    void DoDataExchange();
}

public static class SceneObjectExtension
{
    public static IHandlerBase? GetHandler(this SceneObject o) => o.Get<IHandlerBase>();
}
