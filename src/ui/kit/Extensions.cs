namespace QarthPlatform.Trovan.Kit;

public static class Extensions
{
    /// <summary>Returns all ancestors, the nearest first.</summary>
    public static IEnumerable<SceneObject> TraverseParents(this SceneObject o)
    {
        for (var above = o.Parent; above != null; above = above.Parent) yield return above;
    }

    /// <summary>Returns the nearest ancestor with this name.</summary>
    public static SceneObject? FindParentRecursive(this SceneObject o, string name) =>
        o.TraverseParents().FirstOrDefault(above => above.Name == name);

    /// <summary>Returns the component of the nearest ancestor that has one. The object's own components don't count.</summary>
    public static T? GetComponentInParentRecursive<T>(this SceneObject o) where T : class => o.Parent?.GetUpwards<T>();
}
