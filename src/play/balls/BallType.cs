namespace Zephra;

public enum BallType
{
    NORMAL,
    /// <summary>Hits the whole row and column of the block that it hits.</summary>
    LASER,
    /// <summary>The power ball: also hits the cells around the block that it hits.</summary>
    BOOSTER,
    /// <summary>Splits into three pieces at its first contact.</summary>
    TRIOBALL,
    TRIOBALL_PIECE,
    /// <summary>Takes two lives with each hit.</summary>
    FLAME,
    /// <summary>Bounces off the ground once.</summary>
    BUBBLE,
    BUBBLE_USED,
    /// <summary>One of the five extra balls of a booster.</summary>
    ADD5,
}
