namespace Zephra;

/// Whose news a badge counts; every feature has kinds of its own.
public class BadgeType(int val, string name) : EnumAlt<BadgeType>(val, name);

public class BadgeSize(int val, string name) : EnumAlt<BadgeSize>(val, name);
