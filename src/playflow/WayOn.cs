namespace Zephra;

/// <summary>Where the player goes next: how the popup after a level answers, and what the page that he comes to opens for him.</summary>
public static class WayOn
{
    /// <summary>Another level, or the same one again.</summary>
    public const string Next = "next", Retry = "retry";

    /// <summary>Back to the page he has come from. The last two leave a holiday's levels, the last one with all of them cleared.</summary>
    public const string Close = "close", SeasonEvent = "season_event", SeasonEventComplete = "season_event_complete";

    /// <summary>From a holiday's levels, where it has ended before the player's next one.</summary>
    public const string SeasonEventOver = "season_event_over";

    /// <summary>Nothing opens there by itself but what is due.</summary>
    public const string Main = "main";

    /// <summary>The page opens it first. Two of them are also answers.</summary>
    public const string PremiumPass = "premiumpass", StarLeague = "starleague", GoldenCup = "goldencup_start",
        FirstTrophy = "goldencup_1level";

    /// <summary>From a level to the weekend's page; from there to the lobby once all its chests are open.</summary>
    public const string Adventure = "adventureevent";
}
