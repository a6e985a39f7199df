namespace Zephra;

/// <summary>Sets the default font to that of the player's language.</summary>
public sealed class LocalizationFont : LocalizedComponent
{
    protected override void Reload() => Fonts.Usual = LocalizationHelper.GetString("latin");
}
