namespace Zephra;

/// <summary>For objects that change when the player chooses another language.</summary>
public interface ILocalizationListener
{
    void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage);
}
