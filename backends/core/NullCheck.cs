using System.Collections;
using System.Reflection;

namespace Zephra.Backends;

/// <summary>Finds nulls in a request where its type allows none: the JSON reader lets them pass.</summary>
static class NullCheck<TRequest>
{
    static readonly (PropertyInfo Member, bool HasValues)[] members = [.. typeof(TRequest).GetProperties().Select(member =>
        (member, new NullabilityInfoContext().Create(member))).Where(known => known.Item2.ReadState == NullabilityState.NotNull)
        .Select(known => (known.member, known.Item2.GenericTypeArguments is [_, { ReadState: NullabilityState.NotNull }]))];

    public static bool Passes(TRequest request) => Array.TrueForAll(members, member =>
        member.Member.GetValue(request) is { } value
            && !(member.HasValues && value is IDictionary values && values.Values.Cast<object?>().Contains(null)));
}
