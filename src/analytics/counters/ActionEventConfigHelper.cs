namespace Zephra;

/// <summary>What the makers have set from afar for the count of that key.</summary>
public sealed record ActionEventConfig(string key, int cv30BoundaryValue);

/// <summary>Knows what the makers have set for counts, and tells whenever it has heard something new.</summary>
public abstract class ActionEventConfigHelper
{
    public event Action<ActionEventConfigHelper>? OnFetchComplete;

    public ActionEventConfig[] Configs { get; private set; } = [];

    /// <summary>Begins to ask.</summary>
    public abstract void Init();

    protected void Complete(ActionEventConfig[] configs)
    {
        Configs = configs;
        OnFetchComplete.Call(this);
    }
}
