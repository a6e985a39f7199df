namespace Zephra;

/// <summary>The numbers of the game modes, which are saved and logged.</summary>
public enum GAME_MODE
{
    NORMAL = 0,
    VALENTINE = 1,
    EASTER = 2,
    MOTHERSDAY = 3,
    SUMMER = 4,
    HALLOWEEN = 5,
    THANKSGIVINGDAY = 6,
    CHRISTMAS = 7,
    EXTREMELEVEL = 8,
    FIREWORKS = 9,
    GOLDENCUP = 10,
    WEEKEND = 11,
    CLASSIC = 12,
}
