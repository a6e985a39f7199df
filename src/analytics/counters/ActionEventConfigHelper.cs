namespace Zephra;

/// <summary>
/// The remote config of a counter such as "AEO_LEVEL": the value at which "AEO_LEVEL_CV30" is logged. Without a config, it's the counter's
/// first threshold.
/// </summary>
public sealed record ActionEventConfig(string key, int cv30BoundaryValue);

/// <summary>Loads the remote config of counters, and raises an event whenever there's a new one.</summary>
public abstract class ActionEventConfigHelper
{
    public event Action<ActionEventConfigHelper>? OnFetchComplete;

    public ActionEventConfig[] Configs { get; private set; } = [];

    /// <summary>Begins to load the config.</summary>
    public abstract void Init();

    protected void Complete(ActionEventConfig[] configs)
    {
        Configs = configs;
        OnFetchComplete.Call(this);
    }
}
