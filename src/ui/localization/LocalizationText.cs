namespace Zephra;

/// <summary>
/// Shows a phrase on the label of its object, at first the label's own text. What was written there since by other means stays. Its font,
/// and the colours and outline of its letters, follow the language where they have keys.
/// </summary>
public sealed class LocalizationText(Phrase? phrase = null) : LocalizedComponent
{
    /// <summary>The phrase of a text that isn't ours: it stays as it is.</summary>
    const string None = "__NONE__";

    Phrase? phrase = phrase;
    string? shown;

    /// <summary>The text stays as it is; only its look follows the language.</summary>
    public bool skipChangeText { get; init; }

    public string? fontKey { get; init; }
    public string? fontMaterialKey { get; init; }

    public void Show(Phrase phrase)
    {
        this.phrase = phrase;
        shown = null;
        Reload();
    }

    protected override void Reload()
    {
        if (Get<Label>() is not { } label) return;
        if (fontKey != null && LocalizationHelper.GetFont(fontKey) is { } font) label.Style = label.Style with { Font = font };
        if (fontMaterialKey != null && LocalizationHelper.GetMaterial(fontMaterialKey) is { } look)
            label.Style = label.Style with
            {
                Color = look.Color, Outline = look.Outline, OutlineWidth = look.OutlineWidth, Drop = look.Drop,
            };
        if (skipChangeText || phrase?.Key == None || shown != null && shown != label.Text) return;
        phrase ??= label.Text;
        label.Text = shown = $"{phrase}";
    }
}
