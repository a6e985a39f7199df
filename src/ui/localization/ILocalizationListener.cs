namespace Zephra;

/// <summary>Is called when the player chooses another language.</summary>
public interface ILocalizationListener
{
    void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage);
}
