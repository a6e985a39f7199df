namespace Zephra;

/// So many of one of the wallet's items.
public sealed record RewardInfo(string shopId, int count);
