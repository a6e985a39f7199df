namespace Zephra;

/// <summary>Registers scene objects by a name, so that other code can find them.</summary>
public sealed class WhiteBoard : Singleton<WhiteBoard>
{
    readonly Dictionary<string, SceneObject> boards = [];

    public void Write(string name, SceneObject board) => boards[name] = board;
    public void Erase(string name) => boards.Remove(name);
    public SceneObject? Read(string name) => boards.GetValueOrDefault(name);
    public T? Read<T>(string name) where T : class => Read(name) is { IsDestroyed: false } board ? board.Get<T>() : null;
}

/// <summary>A component that is registered on the white board under its type's name for as long as it exists.</summary>
public abstract class WhiteBoardComponent<T> : Component where T : WhiteBoardComponent<T>
{
    public static string Name => typeof(T).Name;
    public static T? Instance => WhiteBoard.Instance.Read<T>(Name);

    protected override void OnCreated() => WhiteBoard.Instance.Write(Name, Owner);
    protected override void OnDestroyed() => WhiteBoard.Instance.Erase(Name);
}
