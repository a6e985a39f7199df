namespace Zephra;

/// The feature whose news a badge counts; each feature has types of its own.
public class BadgeType(int val, string name) : EnumAlt<BadgeType>(val, name);
