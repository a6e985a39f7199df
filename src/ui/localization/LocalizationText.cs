namespace Zephra;

/// <summary>
/// Shows a phrase on the label of its object, at first the label's own text. What was written there since by other means stays. Its font,
/// and the colours and outline of its letters, follow the language, too: their keys are their own names unless told.
/// </summary>
public sealed class LocalizationText(Phrase? phrase = null) : LocalizedComponent
{
    /// <summary>The phrase of a text that isn't ours: it stays as it is.</summary>
    const string None = "__NONE__";

    Phrase? phrase = phrase;
    string? shown;

    /// <summary>The text stays as it is; only its look follows the language.</summary>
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
        string present = style.Font ?? Fonts.Usual;
        fontKey ??= present;
        fontMaterialKey ??= TextStyles.NameOf(style);
        if (LocalizationHelper.GetFont(fontKey) is { } font && font != present) style = style with { Font = font };
        return fontMaterialKey != null && LocalizationHelper.GetMaterial(fontMaterialKey) is { } look ? style.In(look) : style;
    }
}
