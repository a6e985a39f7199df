namespace Zephra;

/// <summary>A pool for copies of one template. Inactive copies are free.</summary>
public sealed class ObjectRecycler
{
    readonly List<SceneObject> objectList = [];
    Func<SceneObject> objectToRecycle = null!;
    int totalObjectsAtStart;
    SceneObject? parent;

    public ObjectRecycler(Func<SceneObject> objectToRecycle, int totalObjectsAtStart, SceneObject? parent = null) =>
        Init(objectToRecycle, totalObjectsAtStart, parent);

    /// <summary>Raised when a single copy is taken or freed, with the number of free copies and the number of all copies.</summary>
    public event Action<int, int>? ObjectRecyclerChanged;

    // ---- Starting again with new copies. The earlier copies stay in the scene, but aren't managed here any more ----

    public void Init() => Init(parent);
    public void Init(SceneObject? parent) => Init(objectToRecycle, totalObjectsAtStart, parent);

    public void Init(Func<SceneObject> objectToRecycle, int totalObjectsAtStart, SceneObject? parent)
    {
        (this.objectToRecycle, this.totalObjectsAtStart, this.parent) = (objectToRecycle, totalObjectsAtStart, parent);
        objectList.Clear();
        for (int i = 0; i < totalObjectsAtStart; i++) Instantiate().Active = false;
    }

    public SceneObject TakeNextFree()
    {
        objectList.RemoveAll(o => o.IsDestroyed);
        var taken = objectList.Find(o => !o.Active) ?? Instantiate();
        taken.Active = true;
        FireRecycledEvent();
        return taken;
    }

    public void FreeObject(SceneObject objectToFree)
    {
        objectToFree.Active = false;
        FireRecycledEvent();
    }

    public void FreeAll() => objectList.ForEach(o => o.Active = false);

    SceneObject Instantiate()
    {
        var made = objectToRecycle();
        made.SetParent(parent);
        objectList.Add(made);
        return made;
    }

    void FireRecycledEvent() => ObjectRecyclerChanged.Call(objectList.Count(o => !o.Active), objectList.Count);
}
