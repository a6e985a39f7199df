namespace Zephra.Engine;

/// <summary>What a click on a button takes from the player.</summary>
public enum Stake
{
    Nothing,

    /// <summary>Something with each click, such as one helper after the other.</summary>
    EachTime,

    /// <summary>Something that nobody wants to give twice in a row of clicks: money, a level, an account.</summary>
    Once,
}
