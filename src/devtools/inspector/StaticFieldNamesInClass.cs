using System.Reflection;

namespace Zephra;

/// <summary>A class's own values that have names there, such as the paces of Ease: what a developer can choose from.</summary>
public sealed class StaticFieldNamesInClass(Type type)
{
    readonly FieldInfo[] fields = [.. type.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.FieldType == type)];

    public string[] FieldNames => field ??= Array.ConvertAll(fields, static known => known.Name);
    public object?[] Values => field ??= Array.ConvertAll(fields, static known => known.GetValue(null));
}
