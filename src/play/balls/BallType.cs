namespace Zephra;

public enum BallType
{
    NORMAL,
    /// <summary>Strikes the whole row and column of what it hits.</summary>
    LASER,
    /// <summary>The power ball: strikes the cells around what it hits.</summary>
    BOOSTER,
    /// <summary>Splits into three pieces at its first contact.</summary>
    TRIOBALL,
    TRIOBALL_PIECE,
    /// <summary>Takes two lives a hit.</summary>
    FLAME,
    /// <summary>Bounces off the ground once.</summary>
    BUBBLE,
    BUBBLE_USED,
    /// <summary>One of the five extra balls of a booster.</summary>
    ADD5,
}
