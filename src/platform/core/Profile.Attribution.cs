namespace Zephra;

/// <summary>
/// The ad campaign that has brought the player to the game. The attribution service sets it; every event for the studio's log service
/// contains it.
/// </summary>
public static partial class Profile
{
    static readonly Kept<string> campaign = new("Campaign", "") { StaysHere = true }, siteID = new("AFSiteID", "") { StaysHere = true },
        mediaSource = new("MediaSource", "") { StaysHere = true }, keywords = new("AFKeywords", "") { StaysHere = true };

    public static string Campaign { get => campaign.Value; set => campaign.Value = value; }
    public static string AFSiteID { get => siteID.Value; set => siteID.Value = value; }
    public static string MediaSource { get => mediaSource.Value; set => mediaSource.Value = value; }
    public static string AFKeywords { get => keywords.Value; set => keywords.Value = value; }
}
