namespace Zephra;

public static class BinaryHelper
{
    /// <summary>Returns the folder with the level files that people edit.</summary>
    public static string GetRoot() => Path.Combine(Resources.Root, "levels");
}
