namespace Zephra;

/// <summary>
/// The remote config of a counter such as "AEO_LEVEL_CV30", which is logged once "AEO_LEVEL" has reached the boundary. Without a config,
/// the first threshold of "AEO_LEVEL" is the boundary.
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
