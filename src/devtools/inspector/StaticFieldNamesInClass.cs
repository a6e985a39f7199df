using System.Reflection;

namespace Zephra;

/// <summary>The public values that a class has by name, such as the paces of Ease: what a developer can choose from.</summary>
public sealed class StaticFieldNamesInClass(Type type)
{
    readonly FieldInfo[] fields = type.GetFields(BindingFlags.Public | BindingFlags.Static);

    public string[] FieldNames => field ??= Array.ConvertAll(fields, static known => known.Name);
    public object?[] Values => field ??= Array.ConvertAll(fields, static known => known.GetValue(null));
}
