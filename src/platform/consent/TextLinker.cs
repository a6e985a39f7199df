namespace Zephra;

/// <summary>Opens the legal page whose link is tapped in a text. Other taps on the text go to its tick box.</summary>
sealed class TextLinker(Label text) : Component, ITappable
{
    protected override void OnCreated() => text.TakesPointer = true;

    public void OnTap(Touch touch)
    {
        if (text.LinkAt(touch.Position) is { } page) Open(page);
        else Owner.GetUpwards<Toggle>()?.OnTap(touch);
    }

    /// <summary>Opens a legal page. Some countries have pages of their own.</summary>
    public static void Open(string page)
    {
        var setting = KzConsentSetting.Setting;
        string own = $"{page}_{NativeInterface.GetCurrentLocaleID()}",
            address = setting.FindAddress(own) ?? setting.FindAddress(page) ?? page;
        if (!address.StartsWith("http")) address = Resources.PageAddress(address, LocalizationHelper.LanguageCode);
        Platform.Browse("privacypolicynotice", address);
    }
}
