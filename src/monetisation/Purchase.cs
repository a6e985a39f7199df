namespace Zephra;

/// <summary>
/// Something that the player has bought for money. The number identifies the purchase, so that each of the player's saves gets it exactly
/// once. `Balls` are the balls that the purchase has unlocked, as positions in the list of all balls. If the purchase has ended an offer,
/// `Ends` is the key of the saved flag that marks the offer as over.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int[]? Balls = null, string? Ends = null);
