using System.Reflection;

namespace Zephra;

/// <summary>The names of a class's public static values, such as the curves of Ease, for developers to choose from.</summary>
public sealed class StaticFieldNamesInClass(Type type)
{
    readonly FieldInfo[] fields = type.GetFields(BindingFlags.Public | BindingFlags.Static);

    public string[] FieldNames => field ??= Array.ConvertAll(fields, known => known.Name);
    public object?[] Values => field ??= Array.ConvertAll(fields, known => known.GetValue(null));
}
