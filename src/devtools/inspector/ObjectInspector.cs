using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace Zephra;

/// <summary>Shows the public values of an object, and lets the developer change those that can be written.</summary>
public static class ObjectInspector
{
    sealed record Member(string Name, Func<object?, object?> Get, Action<object?, object?>? Set);

    static readonly Dictionary<Type, Member[]> known = [];
    static readonly StaticFieldNamesInClass eases = new(typeof(Ease));

    public static void Open(object target)
    {
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(layout =>
        {
            layout.Label(target.GetType().Name, 20);
            Draw(layout, target);
        });
    }

    public static void Draw(InspectorLayout layout, object target)
    {
        foreach (var member in MembersOf(target.GetType())) Draw(layout, target, member);
    }

    static Member[] MembersOf(Type type)
    {
        if (known.TryGetValue(type, out var members)) return members;
        return known[type] = [.. type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
            .Where(AttributeChecker.IsSatisfied).Select(Read).OfType<Member>()];
    }

    /// <summary>Returns null if the member has no value to show. Members that all components have are left out.</summary>
    static Member? Read(MemberInfo info) => info switch
    {
        FieldInfo field when !field.FieldType.IsAssignableTo(typeof(Delegate)) =>
            new(field.Name, field.GetValue, field.IsInitOnly ? null : field.SetValue),
        PropertyInfo { CanRead: true } property when property.GetIndexParameters().Length == 0
            && property.DeclaringType != typeof(Component) && !property.PropertyType.IsAssignableTo(typeof(Delegate)) =>
            new(property.Name, property.GetValue, property.SetMethod?.IsPublic == true ? property.SetValue : null),
        _ => null,
    };

    /// <summary>Adds a control for a member. Values that have no control are shown as text.</summary>
    static void Draw(InspectorLayout layout, object target, Member member)
    {
        string name = member.Name;
        object? value;
        try
        {
            value = member.Get(target);
        }
        catch (TargetInvocationException e)
        {
            layout.Label($"{name}: {e.InnerException!.Message}", 14);
            return;
        }
        object? now = member.Set == null ? null : value switch
        {
            bool isOn => layout.Toggle(name, isOn),
            int number => layout.IntField(name, number),
            float number => layout.FloatField(name, number),
            string text => layout.TextField(name, text),
            Vector2 pair => layout.Vector2Field(name, pair),
            Vector3 triple => layout.Vector3Field(name, triple),
            Enum choice => Choose(layout, name, choice, Enum.GetNames(choice.GetType()), [.. Enum.GetValues(choice.GetType())]),
            Ease pace => Choose(layout, name, pace, eases.FieldNames, eases.Values),
            SKColor color => SKColor.TryParse(layout.TextField(name, $"{color}"), out var read) ? read : color,
            _ => null,
        };
        if (now == null) layout.Label($"{name}: {value ?? "none"}", 14);
        else if (!now.Equals(value)) member.Set!(target, now);
    }

    /// <summary>
    /// Lets the developer choose a value by its name. A value without a name, such as two flags together, comes after those that have one.
    /// </summary>
    static object Choose(InspectorLayout layout, string name, object value, string[] names, object?[] values)
    {
        int at = Array.IndexOf(values, value);
        if (at < 0) (names, values, at) = ([.. names, $"{value}"], [.. values, value], values.Length);
        return values[layout.Popup(name, at, names)]!;
    }
}
