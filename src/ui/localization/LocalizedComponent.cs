namespace Zephra;

/// <summary>Follows the player's language while it's on.</summary>
public abstract class LocalizedComponent : Component, ILocalizationListener
{
    protected abstract void Reload();

    protected override void OnEnabled()
    {
        LocalizationHelper.AddListener(this);
        Reload();
    }

    protected override void OnDisabled() => LocalizationHelper.RemoveListener(this);

    public void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage) => Reload();
}
