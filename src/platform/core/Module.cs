namespace Zephra;

/// <summary>The parts of the game that are set up with every start, in the order in which they were added.</summary>
public static class Module
{
    static readonly List<Action> contexts = [];

    /// <summary>
    /// Adds a part, unless it's there already. Work that takes longer than a moment has to go on by itself: the start doesn't wait for it.
    /// </summary>
    public static void AddModuleContext(Action initialize)
    {
        if (!contexts.Contains(initialize)) contexts.Add(initialize);
    }

    internal static Task InitAsync(Action<float> progress) => AsyncUtility.RunActions("Module.InitAsync", contexts, progress);
}
