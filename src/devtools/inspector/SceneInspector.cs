using System.Numerics;
using System.Reflection;
using SkiaSharp;
using Pointer = Zephra.Engine.Pointer;

namespace Zephra;

/// Shows the running scene: an object, what is above and below it, and all that its components tell of themselves. What can be written
/// can be changed. With Alt held, the object under the pointer is the one.
public static class SceneInspector
{
    static readonly Dictionary<Type, PropertyInfo[]> known = [];
    static readonly StaticFieldNamesInClass eases = new(typeof(Ease));

    /// The scene itself where it's null or gone.
    static SceneObject? target;

    public static void Open()
    {
        target = null;
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(Draw);
    }

    static void Draw(InspectorLayout layout)
    {
        if (Keyboard.IsDown(Key.Alt) && Pointer.Over is { } pointed && pointed.GetUpwards<InspectorPanel>() == null) target = pointed;
        if (target is { IsDestroyed: true }) target = null;
        var o = target ?? World.Scene;
        layout.Label(target == null ? $"Scene {o.Name}" : o.Name, 20);
        if (target == null) layout.Label("Alt: what the pointer is on", 14);
        if (target != null && layout.Button($"Up: {o.Parent?.Name ?? "the scene"}")) target = o.Parent;
        if (target != null) DrawObject(layout, o);
        if (o.Children.Count > 0) layout.Label("Children");
        foreach (var child in o.Children.ToArray())
            if (layout.Button(child.Active ? child.Name : $"({child.Name})")) target = child;
    }

    static void DrawObject(InspectorLayout layout, SceneObject o)
    {
        o.Active = layout.Toggle("Active", o.Active);
        Change(o.Position, layout.Vector2Field("Position", o.Position), value => o.Position = value);
        Change(o.Size, layout.Vector2Field("Size", o.Size), value => o.Size = value);
        Change(o.Scale, layout.Vector2Field("Scale", o.Scale), value => o.Scale = value);
        o.Rotation = layout.FloatField("Rotation", o.Rotation);
        if (layout.Button("Set default")) o.SetDefault();
        foreach (var component in o.Components.ToArray())
        {
            layout.Label(component.GetType().Name, 19);
            component.Enabled = layout.Toggle("Enabled", component.Enabled);
            foreach (var property in ValuesOf(component.GetType())) DrawValue(layout, component, property);
        }
    }

    static void Change<T>(T old, T now, Action<T> set)
    {
        if (!EqualityComparer<T>.Default.Equals(old, now)) set(now);
    }

    static PropertyInfo[] ValuesOf(Type type)
    {
        if (known.TryGetValue(type, out var values)) return values;
        return known[type] = [.. type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.CanRead && property.GetIndexParameters().Length == 0 && property.DeclaringType != typeof(Component)
                && !property.PropertyType.IsAssignableTo(typeof(Delegate)))];
    }

    /// Other kinds than these are shown as they describe themselves.
    static void DrawValue(InspectorLayout layout, Component component, PropertyInfo property)
    {
        string name = property.Name;
        object? value;
        try
        {
            value = property.GetValue(component);
        }
        catch (TargetInvocationException e)
        {
            layout.Label($"{name}: {e.InnerException!.Message}", 14);
            return;
        }
        object? now = property.SetMethod?.IsPublic != true ? null : value switch
        {
            bool isOn => layout.Toggle(name, isOn),
            int number => layout.IntField(name, number),
            float number => layout.FloatField(name, number),
            string text => layout.TextField(name, text),
            Vector2 pair => layout.Vector2Field(name, pair),
            Enum choice => Choose(layout, name, choice),
            Ease pace => Choose(layout, name, pace),
            SKColor color => SKColor.TryParse(layout.TextField(name, $"{color}"), out var read) ? read : color,
            _ => null,
        };
        if (now == null) layout.Label($"{name}: {value ?? "none"}", 14);
        else if (!now.Equals(value)) property.SetValue(component, now);
    }

    /// One of those with a name; another one stays until one is chosen.
    static object Choose(InspectorLayout layout, string name, Ease pace)
    {
        int at = Math.Max(0, Array.IndexOf(eases.Values, pace)), now = layout.Popup(name, at, eases.FieldNames);
        return now == at ? pace : eases.Values[now]!;
    }

    static object Choose(InspectorLayout layout, string name, Enum choice)
    {
        var values = Enum.GetValues(choice.GetType());
        return values.GetValue(layout.Popup(name, Math.Max(0, Array.IndexOf(values, choice)), Enum.GetNames(choice.GetType())))!;
    }
}
