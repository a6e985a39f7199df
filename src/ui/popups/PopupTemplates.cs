namespace Zephra;

/// <summary>Popups that build themselves, by their names. Those that are only opened by their own Open needn't be made known.</summary>
static class PopupTemplates
{
    public static void Add<T>() where T : PopupHandler, new()
    {
        if (!Templates.Has(typeof(T).Name)) Templates.Add(typeof(T).Name, static () => new T().Owner);
    }
}
