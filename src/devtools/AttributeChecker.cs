using System.Reflection;

namespace Zephra;

/// <summary>Decides which members the inspectors and the cheat pad may show: all of them, for now.</summary>
public static class AttributeChecker
{
    public static bool IsSatisfied(MemberInfo memberInfo) => true;
}
