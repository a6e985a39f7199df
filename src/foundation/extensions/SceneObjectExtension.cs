namespace Zephra;

/// <summary>A component that fills its object with the data that it has to show.</summary>
public interface IHandlerBase
{
    void DoDataExchange();
}

public static class SceneObjectExtension
{
    public static IHandlerBase? GetHandler(this SceneObject o) => o.Get<IHandlerBase>();
}
