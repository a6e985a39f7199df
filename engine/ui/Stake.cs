namespace Zephra.Engine;

/// <summary>What a click on a button takes from the player for good.</summary>
public enum Stake
{
    Nothing,

    /// <summary>One of the things that he has. It answers as often as he clicks.</summary>
    Stock,

    /// <summary>A price that he knows, or has asked for. It answers at once, and once in a series of clicks.</summary>
    Price,

    /// <summary>A price that may come while he clicks at something else. He sees it before it answers, once in a series of clicks.</summary>
    Offer,
}
