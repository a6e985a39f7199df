namespace Zephra;

/// <summary>A feature that opens at a main level. The player has it as soon as the lobby offers the level with this number.</summary>
public sealed class Opening(int level)
{
    public static readonly Opening
        StarterKit = new(8),
        Hammer = new(9),
        PiggyBank = new(12),
        RescueBundle = new(12),
        BallSkinBundle = new(13),
        FreedomFromAds = new(13),
        DoubleBall = new(14),
        Boosters = new(20),
        RevivalForVideos = new(20),
        Teams = new(22),
        Thunder = new(23),
        Laser = new(29),
        Holidays = new(31),
        StarLeague = new(35),
        Race = new(36),
        SeasonPass = new(38),
        WeekendAdventure = new(41),
        Missions = new(45),
        MedalRush = new(66),
        HelpAfterLosses = new(66);

    public int Level => level;

    public bool IsReached => Root.Data.gameData.LevelNumber >= level;

    /// <summary>Whether the player's current level is the one that opens the feature.</summary>
    public bool IsNew => Root.Data.gameData.LevelNumber == level;

    /// <summary>Whether the feature is open for a player who has cleared this many levels.</summary>
    public bool IsOpenAfter(int cleared) => cleared + 1 >= level;

    /// <summary>Whether clearing the level of this number, from 1, opens the feature.</summary>
    public bool IsOpenedBy(int cleared) => cleared + 1 == level;
}
