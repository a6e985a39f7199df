namespace Zephra;

/// The parts of the game that are set up with every start, in the order in which they were added.
public static class Module
{
    static readonly List<Action> contexts = [];

    /// What takes longer than a moment goes on by itself; nobody waits for it. Known ones keep their place.
    public static void AddModuleContext(Action initialize)
    {
        if (!contexts.Contains(initialize)) contexts.Add(initialize);
    }

    internal static Task InitAsync(Action<float> progress) => AsyncUtility.RunActions("Module.InitAsync", contexts, progress);
}
