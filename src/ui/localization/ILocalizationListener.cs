namespace Zephra;

/// <summary>An object that changes when the player chooses another language.</summary>
public interface ILocalizationListener
{
    void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage);
}
