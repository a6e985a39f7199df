namespace Zephra;

/// <summary>The feature whose entries a badge counts. Each feature defines types of its own.</summary>
public class BadgeType(int val, string name) : EnumAlt<BadgeType>(val, name);
