namespace Zephra;

/// <summary>
/// Which advertisement has brought the player here. The service that knows it sets this; the house's log has it in every row.
/// </summary>
public static partial class Profile
{
    public static string Campaign { get => Preferences.GetText("Campaign"); set => PrefsHelper.SetText("Campaign", value); }
    public static string AFSiteID { get => Preferences.GetText("AFSiteID"); set => PrefsHelper.SetText("AFSiteID", value); }
    public static string MediaSource { get => Preferences.GetText("MediaSource"); set => PrefsHelper.SetText("MediaSource", value); }
    public static string AFKeywords { get => Preferences.GetText("AFKeywords"); set => PrefsHelper.SetText("AFKeywords", value); }
}
