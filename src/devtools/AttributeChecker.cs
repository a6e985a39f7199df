using System.Reflection;

namespace Zephra;

/// Says of a member whether developers' tools may show it: all of them, for now.
public static class AttributeChecker
{
    public static bool IsSatisfied(MemberInfo memberInfo) => true;
}
