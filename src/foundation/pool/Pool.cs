namespace Zephra;

/// <summary>The number of instances of an item to make ahead of time.</summary>
public sealed record WarmUpInfo(string itemName, int count);

/// <summary>
/// A pool of objects that are needed often and for a short time: balls, blocks, effects, list rows. Callers take an object by the name of
/// its template, and return the object instead of destroying it. Upper and lower case make no difference in names.
/// </summary>
public sealed class Pool : SingletonComponent<Pool>
{
    /// <summary>The time limit for warming up in a frame.</summary>
    const double WarmUpSecondsPerFrame = 0.034;

    sealed record PoolInfo(Func<SceneObject> Kit)
    {
        /// <summary>All instances, free and in use, the oldest first.</summary>
        public readonly List<Recycler> PooledObjects = [];
    }

    readonly Dictionary<string, PoolInfo> poolInfos = new(StringComparer.OrdinalIgnoreCase);
    readonly Queue<Recycler> prepareQueue = new();
    readonly HashSet<IPoolEvent> listeners;
    ClearFlag flag;
    IPoolRecorder? recorder;

    public Pool() => listeners = SubjectManager.GetSubject<IPoolEvent>();

    /// <summary>The listeners of the pool's events.</summary>
    public SubjectManager SubjectManager { get; } = new();

    protected override void Init()
    {
        Loop.Settling += Recycle;
        if (Configuration.Get("KzPoolRecordModeToDevice", false)) ApplyRecordMode();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Loop.Settling -= Recycle;
        if (recorder != null) App.Quitting -= recorder.WriteProfile;
    }

    /// <summary>
    /// Begins to record how many objects are in use. The record is written at the end of the program, and whenever
    /// <see cref="IPoolRecorder.WriteProfile"/> is called.
    /// </summary>
    public void ApplyRecordMode()
    {
        if (recorder != null) return;
        recorder = Configuration.Get("KzPoolRecordSimpleMode", false) ? new PoolSimpleRecorder() : new PoolRecorder();
        foreach (var known in poolInfos.Values.SelectMany(info => info.PooledObjects))
        {
            recorder.OnInstantiate(known.ItemName, InstantiateReason.WarmUp);
            if (known.State == RECYCLE_STATE.OCCUPIED) recorder.OnGetItem(known.ItemName);
        }
        SubjectManager.SubscribeSubjects(recorder);
        App.Quitting += recorder.WriteProfile;
    }

    /// <summary>Returns the recorder. Null unless <see cref="ApplyRecordMode"/> was called.</summary>
    public static IPoolRecorder? GetRecorder() => Instance.recorder;

    // ---- Taking and giving back ----

    /// <summary>Returns a free instance or a new one, and switches it on. Without a parent the instance is put into the scene.</summary>
    public static SceneObject GetItem(string itemName, SceneObject? parent = null)
    {
        var info = Instance.GetPool(itemName);
        var recycler = info.PooledObjects.Find(r => r.IsPrepared) ?? Instance.Instantiate(info, itemName, InstantiateReason.GetItem);
        recycler.State = RECYCLE_STATE.OCCUPIED;
        recycler.Owner.SetParent(parent);
        recycler.Reset();
        foreach (var listener in Instance.listeners) listener.OnGetItem(itemName);
        return recycler.Owner;
    }

    public static T GetItem<T>(string itemName, SceneObject? parent = null) where T : class =>
        GetItem(itemName, parent).Get<T>() ?? throw new ArgumentException($"{itemName} has no {typeof(T).Name}");

    /// <summary>Returns the same as GetItem, for callers that await it. Templates are code, so there's nothing to load.</summary>
    public static Task<SceneObject> GetItemAsync(string itemName, SceneObject? parent = null) => Task.FromResult(GetItem(itemName, parent));
    public static Task<T> GetItemAsync<T>(string itemName, SceneObject? parent = null) where T : class =>
        Task.FromResult(GetItem<T>(itemName, parent));

    /// <summary>
    /// Switches the item off at once. It's freed later in the frame, after all updates, as some of them may still use it.
    /// </summary>
    public static void Abandon(SceneObject item)
    {
        if (Instance.Release(item) is { } recycler) Instance.prepareQueue.Enqueue(recycler);
    }

    /// <summary>Switches the item off and frees it at once.</summary>
    public static void AbandonImmediate(SceneObject item)
    {
        if (Instance.Release(item) is { } recycler) Instance.Prepare(recycler);
    }

    Recycler? Release(SceneObject item)
    {
        if (item.IsDestroyed) return null;
        if (item.Get<Recycler>() is not { } recycler)
        {
            Debugger.Assert(false, $"{item.Name} is not 'KzRecycler' item");
            return null;
        }
        recycler.State = RECYCLE_STATE.ABANDONED;
        recycler.Release();
        foreach (var listener in listeners) listener.OnAbandon(recycler.ItemName);
        return recycler;
    }

    void Recycle()
    {
        while (prepareQueue.TryDequeue(out var recycler))
            if (recycler.IsDestroyed) Debugger.Warning("There is a null in prepareQueue ! Please check the life cycle of Pool !");
            // AbandonImmediate may have freed the object in the meantime, and another caller may use it now.
            else if (recycler.State == RECYCLE_STATE.ABANDONED) Prepare(recycler);
    }

    void Prepare(Recycler recycler)
    {
        recycler.State = RECYCLE_STATE.PREPARED;
        recycler.Owner.SetParent(Owner);
    }

    // ---- Templates and instances ----

    PoolInfo GetPool(string itemName)
    {
        if (!poolInfos.TryGetValue(itemName, out var info)) poolInfos.Add(itemName, info = FromTemplate(itemName));
        info.PooledObjects.RemoveAll(r => r.IsDestroyed);
        return info;
    }

    /// <summary>This is a method of its own because the lambda would allocate memory in the caller whenever an item is taken.</summary>
    static PoolInfo FromTemplate(string itemName) =>
        Templates.Has(itemName) ? new(() => Templates.Build(itemName)!) : throw new ArgumentException($"{itemName} is not located");

    Recycler Instantiate(PoolInfo info, string itemName, InstantiateReason reason)
    {
        var made = info.Kit();
        made.Active = false;
        made.SetParent(Owner);
        var recycler = made.Get<Recycler>() ?? made.Add(new Recycler());
        recycler.ItemName = itemName;
        info.PooledObjects.Add(recycler);
        foreach (var listener in listeners) listener.OnInstantiate(itemName, reason);
        return recycler;
    }

    /// <summary>Makes instances until this number exists, those in use included.</summary>
    public static void WarmUpItem(string itemName, int count)
    {
        var info = Instance.GetPool(itemName);
        while (info.PooledObjects.Count < count) Instance.Instantiate(info, itemName, InstantiateReason.WarmUp);
    }

    /// <summary>Returns the items to warm up when the game begins, with the counts that a recorder has measured.</summary>
    public static WarmUpInfo[] GetWarmUpInfosFromSetting() => Json.Compact.ReadResource<WarmUpInfo[]>("KzPoolSetting.json", []);

    /// <summary>
    /// Makes this number of additional instances of each item, spread over several frames. The callback gets the number of instances that
    /// are done, and the total.
    /// </summary>
    public static async Task WarmUpByRecordAsync(IReadOnlyCollection<WarmUpInfo> infos, Action<int, int>? progress = null)
    {
        int done = 0, total = infos.Sum(info => info.count);
        progress?.Invoke(done, total);
        double start = Clock.SinceStart;
        foreach (var (itemName, count) in infos)
            for (int i = 0; i < count; i++)
            {
                Instance.Instantiate(Instance.GetPool(itemName), itemName, InstantiateReason.WarmUp);
                progress?.Invoke(++done, total);
                if (Clock.SinceStart - start < WarmUpSecondsPerFrame) continue;
                await After.Frame();
                start = Clock.SinceStart;
            }
    }

    public static bool Contains(string itemName) => Instance.poolInfos.ContainsKey(itemName) || Templates.Has(itemName);
    public static bool IsOccupied(SceneObject item) => item.Get<Recycler>() is { State: RECYCLE_STATE.OCCUPIED };
    public static int GetPreparedItemCount(string itemName) => Instance.GetPool(itemName).PooledObjects.Count(r => r.IsPrepared);

    /// <summary>Returns the instances in use, of one item or of all items.</summary>
    public static List<SceneObject> GetUsingItems(string? itemName = null) =>
    [
        .. Instance.poolInfos.Where(item => itemName == null || itemName.Equals(item.Key, StringComparison.OrdinalIgnoreCase))
            .SelectMany(item => item.Value.PooledObjects).Where(r => r is { IsDestroyed: false, IsPrepared: false }).Select(r => r.Owner),
    ];

    /// <summary>Returns the instances in use that have a component of this type.</summary>
    public static List<SceneObject> GetUsingItems<T>(string? itemName = null) where T : class =>
        GetUsingItems(itemName).FindAll(item => item.Get<T>() != null);

    // ---- Templates of callers, and clearing ----

    /// <summary>Registers a caller's own template. Returns false if the name is taken.</summary>
    public static bool RegisterPool(string itemName, Func<SceneObject> mold)
    {
        if (Instance.poolInfos.TryAdd(itemName, new(mold))) return true;
        Debugger.Verbose($"The object {itemName} is Already registered.");
        return false;
    }

    /// <summary>Destroys an item's instances and removes its template. Returns false if there's no such item.</summary>
    public static bool UnregisterPool(string itemName)
    {
        if (!Instance.poolInfos.Remove(itemName, out var info))
        {
            Debugger.Verbose($"The object {itemName} is Already unregistered.");
            return false;
        }
        ClearPooledObjects(info);
        return true;
    }

    static void ClearPooledObjects(PoolInfo info)
    {
        foreach (var recycler in info.PooledObjects) recycler.Owner.Destroy();
        info.PooledObjects.Clear();
    }

    public enum ClearFlag { None, DontClear }

    /// <summary>With DontClear, <see cref="ClearPool"/> and <see cref="Clear"/> do nothing unless they're forced.</summary>
    public static ClearFlag clearFlag { get => Instance.flag; set => Instance.flag = value; }

    /// <summary>Destroys all instances. Templates stay registered.</summary>
    public static void ClearPool(bool force = false)
    {
        if (clearFlag == ClearFlag.DontClear && !force) return;
        foreach (var info in Instance.poolInfos.Values) ClearPooledObjects(info);
        foreach (var listener in Instance.listeners) listener.OnClearPool();
    }

    /// <summary>Destroys all instances and removes the templates that callers have registered.</summary>
    public static void Clear(bool force = false)
    {
        if (clearFlag == ClearFlag.DontClear && !force) return;
        ClearPool(force);
        Instance.poolInfos.Clear();
    }
}
