namespace Zephra;

/// <summary>A component that shows its data in its object.</summary>
public interface IHandlerBase
{
    void DoDataExchange();
}

public static class SceneObjectExtension
{
    public static IHandlerBase? GetHandler(this SceneObject o) => o.Get<IHandlerBase>();
}
