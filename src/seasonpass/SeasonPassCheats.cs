/*
 * Fills a section of the cheat pad with buttons that move the clock or level, or reset the season,
 * mostly by way of Travel.
 */
namespace Zephra;

/// <summary>For developers: jumps to the times and levels at which something happens with the season pass.</summary>
static class SeasonPassCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Season Pass",
        ("Open it", () => Travel.ToLevel(Opening.SeasonPass.Level)),
        ("To the season's last minute", () => ToEnd(TimeSpan.FromMinutes(-1))),
        ("To the next season", () => ToEnd(TimeSpan.FromMinutes(1))),
        ("PremiumPass Reset", Restart),
        ("Load PremiumPass", () => Travel.StartAnew()),
        ("Skip PremiumPass Animation", () => PremiumPassPopup.IsDevSkip = !PremiumPassPopup.IsDevSkip));

    /// <summary>
    /// A negative offset lands before the season's end, a positive one after it. Without a current
    /// season nothing happens, not even the new start.
    /// </summary>
    static void ToEnd(TimeSpan later)
    {
        if (PremiumPassManager.CurrentSeasonInfo is not { } season) return;
        Travel.To((season.EndTime + later).ToUniversalTime());
        Travel.StartAnew();
    }

    static void Restart() => Travel.Change(() =>
    {
        PremiumPassManager.ResetSeason();
        Travel.StartAnew();
    });
}
