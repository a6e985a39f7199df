namespace Zephra;

/// <summary>What the red dot on a button counts. Each feature defines types of its own.</summary>
public class BadgeType(int val, string name) : EnumAlt<BadgeType>(val, name);
