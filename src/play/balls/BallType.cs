namespace Zephra;

public enum BallType
{
    NORMAL,
    /// Strikes the whole row and column of what it hits.
    LASER,
    /// The power ball: strikes the cells around what it hits.
    BOOSTER,
    /// Splits into three pieces at its first contact.
    TRIOBALL,
    TRIOBALL_PIECE,
    /// Takes two lives a hit.
    FLAME,
    /// Bounces off the ground once.
    BUBBLE,
    BUBBLE_USED,
    /// One of the five extra balls of a booster.
    ADD5,
}
