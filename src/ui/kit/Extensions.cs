namespace QarthPlatform.Trovan.Kit;

public static class Extensions
{
    /// <summary>All objects above this one, the nearest first.</summary>
    public static IEnumerable<SceneObject> TraverseParents(this SceneObject o)
    {
        for (var above = o.Parent; above != null; above = above.Parent) yield return above;
    }

    /// <summary>The nearest object of that name above this one.</summary>
    public static SceneObject? FindParentRecursive(this SceneObject o, string name) =>
        o.TraverseParents().FirstOrDefault(above => above.Name == name);

    /// <summary>The nearest component above this object; its own don't count.</summary>
    public static T? GetComponentInParentRecursive<T>(this SceneObject o) where T : class => o.Parent?.GetUpwards<T>();
}
