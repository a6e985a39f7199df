using System.Reflection;

namespace Zephra;

/// <summary>Says of a member whether developers' tools may show it: all of them, for now.</summary>
public static class AttributeChecker
{
    public static bool IsSatisfied(MemberInfo memberInfo) => true;
}
