using System.Reflection;

namespace Zephra;

/// <summary>Whether developers' tools may show a member: for now, all of them.</summary>
public static class AttributeChecker
{
    public static bool IsSatisfied(MemberInfo memberInfo) => true;
}
