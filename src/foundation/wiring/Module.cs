namespace Zephra;

/// <summary>A part of the game that is set up at the start.</summary>
public interface IModuleContext
{
    void Initialize();
}

/// <summary>The parts of the game that are set up at every start, in the order in which they were added.</summary>
public static class Module
{
    static readonly PerRun<List<Action>> contexts = new(() => []);

    /// <summary>
    /// Adds an action that sets up a part of the game. The start doesn't wait for asynchronous work that the action begins.
    /// </summary>
    public static void AddModuleContext(Action initialize) => contexts.Value.Add(initialize);
    public static void AddModuleContext(IModuleContext context) => AddModuleContext(context.Initialize);

    internal static Task InitAsync(Action<float> progress) => AsyncUtility.RunActions("Module.InitAsync", contexts.Value, progress);
}
