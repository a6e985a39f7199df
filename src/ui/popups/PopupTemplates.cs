namespace Zephra;

/// <summary>Popups build themselves, and each has the name of its class.</summary>
static class PopupTemplates
{
    /// <summary>What may be opened by its name alone.</summary>
    static readonly Lazy<Dictionary<string, Type>> all = new(static () => typeof(PopupTemplates).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(PopupHandler)) && !type.IsAbstract && type.GetConstructor([]) != null)
        .ToDictionary(static type => type.Name));

    public static void Add<T>() where T : PopupHandler, new() => Add(typeof(T));

    /// <summary>Nothing happens where there's no such popup.</summary>
    public static void Add(string name)
    {
        if (!Templates.Has(name) && all.Value.TryGetValue(name, out var type)) Add(type);
    }

    static void Add(Type type)
    {
        if (!Templates.Has(type.Name)) Templates.Add(type.Name, () => ((PopupHandler)Activator.CreateInstance(type)!).Owner);
    }
}
