namespace Zephra;

/// Whose news a badge counts; every feature has kinds of its own.
public class BadgeType(int val, string name) : EnumAlt<BadgeType>(val, name);
