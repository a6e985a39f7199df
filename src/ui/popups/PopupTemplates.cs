namespace Zephra;

/// <summary>The templates of all popups. Popups build themselves in their constructors, and have the names of their classes.</summary>
static class PopupTemplates
{
    /// <summary>The popups that can be opened by name alone.</summary>
    static readonly Lazy<Dictionary<string, Type>> all = new(() => typeof(PopupTemplates).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(PopupHandler)) && !type.IsAbstract && type.GetConstructor([]) != null)
        .ToDictionary(type => type.Name));

    public static void Add<T>() where T : PopupHandler, new() => Add(typeof(T));

    /// <summary>Adds the template of a popup by the name of its class. Does nothing if there's no such class.</summary>
    public static void Add(string name)
    {
        if (!Templates.Has(name) && all.Value.TryGetValue(name, out var type)) Add(type);
    }

    static void Add(Type type)
    {
        if (!Templates.Has(type.Name)) Templates.Add(type.Name, () => ((PopupHandler)Activator.CreateInstance(type)!).Owner);
    }
}
