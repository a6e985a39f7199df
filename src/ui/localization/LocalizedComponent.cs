namespace Zephra;

/// <summary>The base of components that change when the player chooses another language.</summary>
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
