using System.Reflection;

namespace Zephra;

/// <summary>Decides which members developers' tools may show: for now, all of them.</summary>
public static class AttributeChecker
{
    public static bool IsSatisfied(MemberInfo memberInfo) => true;
}
