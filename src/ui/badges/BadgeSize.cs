namespace Zephra;

/// <summary>The size of a red dot in canvas units.</summary>
public class BadgeSize(int val, string name) : EnumAlt<BadgeSize>(val, name)
{
    public static readonly BadgeSize Large = new(30, nameof(Large)), Small = new(22, nameof(Small));
}
