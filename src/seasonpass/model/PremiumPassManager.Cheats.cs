/*
 * Adds the season pass buttons to the cheat pad; they change time, level or season through Travel,
 * or toggle the popup's animation skip.
 */
namespace Zephra;

/// <summary>For developers: jumps to the times and levels at which something happens with the season pass.</summary>
public sealed partial class PremiumPassManager
{
    public static void AddCheats() => CheatPadManager.AddCheatButtons("Season Pass",
        ("Open it", ToOpening),
        ("To the season's last minute", () => ToEnd(TimeSpan.FromMinutes(-1))),
        ("To the next season", () => ToEnd(TimeSpan.FromMinutes(1))),
        ("PremiumPass Reset", Restart),
        ("Load PremiumPass", () => Travel.StartAnew()),
        ("Skip PremiumPass Animation", () => PremiumPassPopup.IsDevSkip = !PremiumPassPopup.IsDevSkip));

    static void ToOpening() => Travel.ToLevel(Opening.SeasonPass.Level);

    /// <summary>
    /// With -1 minute the season is still in its last minute, with +1 it's just over. Does nothing
    /// if there's no current season.
    /// </summary>
    static void ToEnd(TimeSpan later)
    {
        if (CurrentSeasonInfo is not { } season) return;
        Travel.To((season.EndTime + later).ToUniversalTime());
        Travel.StartAnew();
    }

    static void Restart() => Travel.Change(() =>
    {
        ResetSeason();
        Travel.StartAnew();
    });
}
