namespace Zephra;

/// <summary>Copies of one template for a single user; those that are switched off are free.</summary>
public sealed class ObjectRecycler
{
    readonly Func<SceneObject> objectToRecycle;
    readonly SceneObject? parent;
    readonly List<SceneObject> objectList = [];

    public ObjectRecycler(Func<SceneObject> objectToRecycle, int totalObjectsAtStart, SceneObject? parent = null)
    {
        (this.objectToRecycle, this.parent) = (objectToRecycle, parent);
        for (int i = 0; i < totalObjectsAtStart; i++) Instantiate().Active = false;
    }

    /// <summary>How many are free and how many there are, after one was taken or freed.</summary>
    public event Action<int, int>? ObjectRecyclerChanged;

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
