/*
 * Gives string properties a test that runs for each object when Json.Saved writes it.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Zephra.Engine;

/// <summary>Leaves empty texts out of the JSON.</summary>
sealed class FilledMembers : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        var property = base.CreateProperty(member, serialization);
        // Null passes this test; Json.Saved drops it through NullValueHandling instead.
        if (property.PropertyType == typeof(string)) property.ShouldSerialize = owner => property.ValueProvider!.GetValue(owner) is not "";
        return property;
    }
}
