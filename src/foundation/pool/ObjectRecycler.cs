namespace Zephra;

/// <summary>Copies of one template for a single user. Copies that are switched off are free.</summary>
public sealed class ObjectRecycler
{
    readonly List<SceneObject> objectList = [];
    Func<SceneObject> objectToRecycle = null!;
    int totalObjectsAtStart;
    SceneObject? parent;

    public ObjectRecycler(Func<SceneObject> objectToRecycle, int totalObjectsAtStart, SceneObject? parent = null) =>
        Init(objectToRecycle, totalObjectsAtStart, parent);

    /// <summary>Raised after a copy was taken or freed, with the number of free copies and of all.</summary>
    public event Action<int, int>? ObjectRecyclerChanged;

    // ---- To begin anew. The copies so far stay where they are, and are nobody's ----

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
        objectList.RemoveAll(static o => o.IsDestroyed);
        var taken = objectList.Find(static o => !o.Active) ?? Instantiate();
        taken.Active = true;
        FireRecycledEvent();
        return taken;
    }

    public void FreeObject(SceneObject objectToFree)
    {
        objectToFree.Active = false;
        FireRecycledEvent();
    }

    public void FreeAll() => objectList.ForEach(static o => o.Active = false);

    SceneObject Instantiate()
    {
        var made = objectToRecycle();
        made.SetParent(parent);
        objectList.Add(made);
        return made;
    }

    void FireRecycledEvent() => ObjectRecyclerChanged?.Invoke(objectList.Count(static o => !o.Active), objectList.Count);
}
