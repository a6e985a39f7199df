namespace Zephra;

/// <summary>A part of the game that is an object.</summary>
public interface IModuleContext
{
    void Initialize();
}

/// <summary>The parts of the game that are set up with every start, in the order in which they were added.</summary>
public static class Module
{
    static readonly PerWorld<List<Action>> contexts = new(static () => []);

    /// <summary>Work that takes longer than a moment has to go on by itself: the start doesn't wait for it.</summary>
    public static void AddModuleContext(Action initialize) => contexts.Value.Add(initialize);
    public static void AddModuleContext(IModuleContext context) => AddModuleContext(context.Initialize);

    internal static Task InitAsync(Action<float> progress) => AsyncUtility.RunActions("Module.InitAsync", contexts.Value, progress);
}
