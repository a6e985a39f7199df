namespace Zephra;

/// <summary>
/// The ways on after a level. They are answers of the popup after the level, and parameters that tell the next page what to open first.
/// </summary>
public static class WayOn
{
    /// <summary>An answer: the next level.</summary>
    public const string Next = "next";

    /// <summary>An answer: the same level again.</summary>
    public const string Retry = "retry";

    /// <summary>An answer: back to the page that the player came from.</summary>
    public const string Close = "close";

    /// <summary>An answer after a holiday's level: back to the page that the player came from.</summary>
    public const string SeasonEvent = "season_event";

    /// <summary>An answer after a holiday's last level: back to the page that the player came from.</summary>
    public const string SeasonEventComplete = "season_event_complete";

    /// <summary>A parameter: the page opens nothing in particular.</summary>
    public const string Main = "main";

    /// <summary>An answer and a parameter: the page opens the season pass.</summary>
    public const string PremiumPass = "premiumpass";

    /// <summary>An answer and a parameter: the page opens the table of the star league.</summary>
    public const string StarLeague = "starleague";

    /// <summary>A parameter: the page invites the player to the golden cup.</summary>
    public const string GoldenCup = "goldencup_start";

    /// <summary>A parameter: the player has won the golden cup's first level, so its page shows the table.</summary>
    public const string FirstTrophy = "goldencup_1level";

    /// <summary>
    /// An answer after a weekend level: back to the weekend's page. As a parameter, it tells the lobby that the player has opened all of
    /// the weekend's chests.
    /// </summary>
    public const string Adventure = "adventureevent";
}
