namespace Zephra;

/// <summary>For developers: to the times and places where something happens.</summary>
public sealed partial class PremiumPassManager
{
    public static void AddCheats() => CheatPadManager.AddCheatButtons("Season Pass",
        ("Open it", ToOpening),
        ("To the season's last minute", () => ToEnd(TimeSpan.FromMinutes(-1))),
        ("To the next season", () => ToEnd(TimeSpan.FromMinutes(1))),
        ("PremiumPass Reset", Restart),
        ("Load PremiumPass", static () => Travel.StartAnew()),
        ("Skip PremiumPass Animation", static () => PremiumPassPopup.IsDevSkip = !PremiumPassPopup.IsDevSkip));

    static void ToOpening() => Travel.ToLevel(Opening.SeasonPass.Level);

    static void ToEnd(TimeSpan later)
    {
        if (CurrentSeasonInfo is not { } season) return;
        Travel.To((season.EndTime + later).ToUniversalTime());
        Travel.StartAnew();
    }

    static void Restart() => Travel.Change(static () =>
    {
        ResetSeason();
        Travel.StartAnew();
    });
}
