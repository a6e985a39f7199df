namespace Zephra;

/// <summary>Follows the player's language while it's on.</summary>
public abstract class LocalizedComponent : Component
{
    protected abstract void Reload();

    protected override void OnEnabled()
    {
        LocalizationHelper.Manager.OnChangeLanguage += ChangeLanguage;
        Reload();
    }

    protected override void OnDisabled() => LocalizationHelper.Manager.OnChangeLanguage -= ChangeLanguage;

    void ChangeLanguage(DeviceLanguage language) => Reload();
}
