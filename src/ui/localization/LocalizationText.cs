namespace Zephra;

/// <summary>
/// Translates the label of its object. The key is the given phrase or, without one, the label's own text. If other code changes the label's
/// text, that text stays. The font, the colours and the outline follow the language, too. They're looked up by fontKey and fontMaterialKey.
/// By default, these are the names of the label's own font and style.
/// </summary>
public sealed class LocalizationText(Phrase? phrase = null) : LocalizedComponent
{
    /// <summary>The key for labels whose text must stay as it is.</summary>
    const string None = "__NONE__";

    Phrase? phrase = phrase;
    string? shown;

    /// <summary>Whether only the look follows the language, not the text.</summary>
    public bool skipChangeText { get; init; }

    public string? fontKey { get; set; }
    public string? fontMaterialKey { get; set; }

    public void Show(Phrase phrase)
    {
        this.phrase = phrase;
        shown = null;
        Reload();
    }

    protected override void Reload()
    {
        if (Get<Label>() is not { } label) return;
        label.Style = Localized(label.Style);
        if (skipChangeText || phrase?.Key == None || shown != null && shown != label.Text) return;
        phrase ??= label.Text;
        label.Text = shown = $"{phrase}";
    }

    TextStyle Localized(TextStyle style)
    {
        fontKey ??= style.Font;
        fontMaterialKey ??= TextStyles.NameOf(style);
        if (fontKey != null && LocalizationHelper.GetFont(fontKey) is { } font) style = style with { Font = font };
        return fontMaterialKey != null && LocalizationHelper.GetMaterial(fontMaterialKey) is { } look ? style.In(look) : style;
    }
}
