namespace Zephra;

/// <summary>A component that takes over what its object shows.</summary>
public interface IHandlerBase
{
    void DoDataExchange();
}

public static class SceneObjectExtension
{
    public static IHandlerBase? GetHandler(this SceneObject o) => o.Get<IHandlerBase>();
}
