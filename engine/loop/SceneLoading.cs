namespace Zephra.Engine;

/// <summary>A scene that is being built while another one is shown.</summary>
public sealed class SceneLoading
{
    readonly TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal SceneLoading(string name, Task<SceneObject> content)
    {
        (Name, Content) = (name, content);
        content.Forget();
    }

    public string Name { get; }
    internal Task<SceneObject> Content { get; }
    internal bool IsBuilt => Content.IsCompletedSuccessfully;

    /// <summary>Whether building the scene has failed, so that it will never be shown.</summary>
    public bool HasFailed => Content.IsFaulted;

    public bool AllowActivation { get; set; }

    /// <summary>The progress of loading: 0 while the scene is being built, 0.9 once it's ready, and 1 once it's shown.</summary>
    public float Progress => done.Task.IsCompletedSuccessfully ? 1 : IsBuilt ? 0.9f : 0;

    public Task Done => done.Task;

    internal void Finish() => done.SetResult();

    internal void GiveUp() => done.SetCanceled();
}
