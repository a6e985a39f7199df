namespace Zephra;

/// <summary>Data that come with the game, loaded at the first use. Each data set can have a version of its own.</summary>
public abstract class DataContainer<T> where T : class
{
    static readonly Lock loading = new();
    static T? instance;

    /// <summary>The loaded data. Can be used from any thread.</summary>
    public static T Data => instance ?? LoadOnce();

    /// <summary>The name of the data set in use.</summary>
    public static string postfix { get; private set; } = DataSetManager.GetPostfix();

    /// <summary>Chooses the data set for the next load. Data that are loaded already stay until <see cref="Reload"/> is called.</summary>
    public static void SetPostfix(string postfix)
    {
        Debugger.Info($"DataContainer.SetPostfix : {postfix}");
        DataContainer<T>.postfix = postfix;
        Profile.SetPrefix("." + postfix);
    }

    public static void Reload() => instance = LoadBinary();

    /// <summary>Loads the data. If that fails, the next access tries again.</summary>
    static T LoadOnce()
    {
        lock (loading) return instance ??= LoadBinary();
    }

    static T LoadBinary()
    {
        double start = Clock.SinceStart;
        string name = postfix == "" ? $"{typeof(T).FullName}" : $"{typeof(T).FullName}.{postfix}";
        ContextPool.Reset();
        var data = DataBuilder.Read<T>($"{name}.bin");
        Debugger.Info($"{name} Binary Loading done - {Clock.SinceStart - start:0.000}");
        return data;
    }
}

/// <summary>The game's data tree. Root.Data has the levels and tables that come with the game, and the player's records.</summary>
public abstract class Root : DataContainer<Data.Root>
{
    /// <summary>Loads the data, and the level that the player plays next. Can be called from any thread.</summary>
    public static void Prepare() => _ = Data.PlayersLevel;
}
