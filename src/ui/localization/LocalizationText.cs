namespace Zephra;

/// <summary>
/// Shows a phrase on the label of its object, at first the label's own text. What was written there since by other means stays.
/// </summary>
public sealed class LocalizationText(Phrase? phrase = null) : LocalizedComponent
{
    Phrase? phrase = phrase;
    string? shown;

    public void Show(Phrase phrase)
    {
        this.phrase = phrase;
        shown = null;
        Reload();
    }

    protected override void Reload()
    {
        if (Get<Label>() is not { } label || shown != null && shown != label.Text) return;
        phrase ??= label.Text;
        label.Text = shown = $"{phrase}";
    }
}
