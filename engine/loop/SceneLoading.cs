namespace Zephra.Engine;

/// A scene that stands ready in the wings.
public sealed class SceneLoading
{
    readonly TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal SceneLoading(string name, SceneObject content) => (Name, Content) = (name, content);

    public string Name { get; }
    internal SceneObject Content { get; }
    public bool AllowActivation { get; set; }

    /// 0.9 while held back, 1 once the scene has taken over.
    public float Progress { get; private set; } = 0.9f;

    public Task Done => done.Task;

    internal void Finish()
    {
        Progress = 1;
        done.SetResult();
    }

    internal void GiveUp() => done.SetCanceled();
}
