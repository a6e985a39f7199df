namespace Zephra;

public static class BinaryHelper
{
    /// <summary>The folder of the levels as people make them.</summary>
    public static string GetRoot() => Path.Join(Resources.Root, "levels");
}
