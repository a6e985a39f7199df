namespace Zephra;

/// <summary>Opens the legal page that is tapped in a text. Beside its links, the text belongs to the box it's in.</summary>
sealed class TextLinker(Label text) : Component, ITappable
{
    protected override void OnCreated() => text.TakesPointer = true;

    public void OnTap(Touch touch)
    {
        if (text.LinkAt(touch.Position) is { } page) Open(page);
        else Owner.GetUpwards<Toggle>()?.OnTap(touch);
    }

    /// <summary>Some countries have pages of their own.</summary>
    public static void Open(string page)
    {
        string own = $"legal/{page}_{NativeInterface.GetCurrentLocaleID()}";
        Platform.Browse("privacypolicynotice", Resources.PageAddress(Resources.Has($"{own}.html") ? own : $"legal/{page}"));
    }
}
