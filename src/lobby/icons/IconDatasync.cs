namespace Zephra;

/// <summary>Leads to the sign-in. This icon is never shown: the lobby itself offers the sign-in after a purchase.</summary>
public sealed class IconDatasync() : BaseIcon("icon_datasync")
{
    public override bool CanActive() => false;
    public override Task OnClick() => DatasyncPopup.Open();
}
