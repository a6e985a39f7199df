namespace Zephra;

/// Popups that build themselves, by their names.
static class PopupTemplates
{
    public static void Add<T>() where T : PopupHandler, new() => Templates.Add(typeof(T).Name, () => new T().Owner);

    public static void Register()
    {
        Add<ErrorPopup>();
        Add<ConnectedFailPopup>();
        Add<CommonTwoButtonPopup>();
        Add<InputNamePopup>();
        Add<AdPopup>();
        Add<ConsentPopup>();
        Add<StorePopup>();
        Add<LevelSettingPopup>();
    }
}
