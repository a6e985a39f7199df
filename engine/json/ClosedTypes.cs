using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Zephra.Engine;

/// <summary>Lets JSON name only the given types. A text from outside could otherwise have an object of any type created.</summary>
sealed class ClosedTypes(Type[] types) : ISerializationBinder
{
    public Type BindToType(string? assembly, string name) => Allowed(type => type.ToString() == name, name);

    public void BindToName(Type type, out string? assembly, out string? name)
    {
        assembly = null;
        name = Allowed(type.Equals, type.ToString()).ToString();
    }

    Type Allowed(Predicate<Type> isIt, string name) =>
        Array.Find(types, isIt) ?? throw new JsonSerializationException($"{name} is none of the types that may be named");
}
