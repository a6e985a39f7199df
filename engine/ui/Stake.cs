namespace Zephra.Engine;

/// <summary>What a click on a button takes from the player.</summary>
public enum Stake
{
    Nothing,

    /// <summary>Each click takes something, such as one helper after the other.</summary>
    EachTime,

    /// <summary>Only the first click of a series takes something: nobody wants to pay twice, or to delete two accounts.</summary>
    Once,
}
