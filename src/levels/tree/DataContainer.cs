namespace Zephra;

/// <summary>The one T that the game ships, read the first time it's asked for. There can be a T for each set of data.</summary>
public abstract class DataContainer<T> where T : class
{
    static readonly Lock loading = new();
    static T? instance;

    /// <summary>From any thread.</summary>
    public static T Data => instance ?? LoadOnce();

    /// <summary>The name of the data set in use.</summary>
    public static string postfix { get; private set; } = DataSetManager.GetPostfix();

    /// <summary>What is loaded stays until Reload.</summary>
    public static void SetPostfix(string postfix)
    {
        Debugger.Info($"DataContainer.SetPostfix : {postfix}");
        DataContainer<T>.postfix = postfix;
        Profile.SetPrefix("." + postfix);
    }

    public static void Reload() => instance = LoadBinary();

    /// <summary>What fails is tried again when it's next asked for.</summary>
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

/// <summary>Root.Data is the tree of everything that doesn't change while the game runs.</summary>
public abstract class Root : DataContainer<Data.Root>;
