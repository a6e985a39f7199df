namespace Zephra;

/// <summary>
/// Leads to the sign-in, which saves the player's progress for his other computers. Never shown: the lobby offers that after a purchase.
/// </summary>
public sealed class IconDatasync() : BaseIcon("icon_datasync")
{
    public override bool CanActive() => false;
    public override Task OnClick() => DatasyncPopup.Open();
}
