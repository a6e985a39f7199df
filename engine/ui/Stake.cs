namespace Zephra.Engine;

/// <summary>What a click on a button takes from the player.</summary>
public enum Stake
{
    Nothing,

    /// <summary>Each of several quick clicks takes something, such as one helper after the other.</summary>
    EachTime,

    /// <summary>Only the first of several quick clicks takes something. Nobody wants to give money, a level or an account twice.</summary>
    Once,
}
