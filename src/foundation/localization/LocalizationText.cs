namespace Zephra;

/// Shows the label of its object in the player's language. The key is the label's first text unless it's told.
public sealed class LocalizationText(string? textKey = null) : LocalizedComponent
{
    protected override void Reload()
    {
        if (Get<Label>() is not { } label) return;
        textKey ??= label.Text;
        label.Text = LocalizationHelper.GetString(textKey);
    }
}
