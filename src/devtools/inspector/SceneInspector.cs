using Pointer = Zephra.Engine.Pointer;

namespace Zephra;

/// <summary>
/// Shows an object of the running scene with the values of its components, and leads to its parent and its children. While Alt is held, the
/// object under the pointer is chosen.
/// </summary>
public static class SceneInspector
{
    /// <summary>The object that is shown. If it's null or destroyed, the whole scene is shown.</summary>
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
        InputInspector.HeldKey(layout, Key.Alt, "Pick (Alt)");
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
        o.Rotation = layout.Slider("Rotation", o.Rotation, -180, 180);
        int last = (o.Parent ?? World.Scene).Children.Count - 1;
        Change(o.SiblingIndex, layout.IntSlider("Sibling", o.SiblingIndex, 0, last), value => o.SiblingIndex = value);
        if (layout.Button("Set default")) o.SetDefault();
        foreach (var component in o.Components.ToArray())
        {
            layout.Label(component.GetType().Name, 19);
            component.Enabled = layout.Toggle("Enabled", component.Enabled);
            ObjectInspector.Draw(layout, component);
        }
    }

    static void Change<T>(T old, T now, Action<T> set)
    {
        if (!EqualityComparer<T>.Default.Equals(old, now)) set(now);
    }
}
