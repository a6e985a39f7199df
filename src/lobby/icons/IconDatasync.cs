namespace Zephra;

/// <summary>The way to keep one's game on other computers, too. It isn't shown: the lobby offers that after a purchase.</summary>
public sealed class IconDatasync() : BaseIcon("icon_datasync")
{
    public override bool CanActive() => false;
    public override Task OnClick() => DatasyncPopup.Open();
}
