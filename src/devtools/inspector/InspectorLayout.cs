using System.Numerics;

namespace Zephra;

/// <summary>
/// Immediate-mode controls, one below another. The caller describes them anew in every frame: each call shows a value, and returns the one
/// that the developer has entered. The objects behind the controls are reused as long as the order of their kinds is the same as in the
/// last frame.
/// </summary>
public sealed class InspectorLayout
{
    const float RowHeight = 38, NameWidth = 112, NumberWidth = 76, Gap = 6;

    /// <summary>The width for which controls are built. They're stretched afterwards.</summary>
    const float UsualWidth = 310;

    const string Horizontal = "row", Vertical = "column";

    static readonly PerRun<HashSet<string>> warnings = new(() => []);

    sealed record Item(string Kind, SceneObject Box, Label? Name, Control[] Controls)
    {
        /// <summary>A group's controls, and how many of them were drawn in this frame.</summary>
        public List<Item> Items { get; } = [];
        public int Drawn { get; set; }

        /// <summary>The width that the caller has set. If it's null, the control shares the remaining width with the others.</summary>
        public float? Width { get; set; }

        /// <summary>The value that was entered since the last frame.</summary>
        public object? Input { private get; set; }

        public object? TakeInput() => (Input, Input = null).Item1;
    }

    readonly Item all;

    /// <summary>The open groups, the innermost one on top.</summary>
    readonly Stack<Item> groups = [];

    float? nextWidth;

    public InspectorLayout(SceneObject column) => all = new(Vertical, column, null, []);

    public void Begin()
    {
        groups.Clear();
        Enter(all);
    }

    public void End()
    {
        while (groups.TryPop(out var group)) DropRest(group);
        all.Box.Height = Arrange(all, all.Box.Width);
    }

    // ---- Groups ----

    public void BeginHorizontal() => Enter(Take(Horizontal, "", _ => (null, [])));
    public void EndHorizontal() => Leave(Horizontal, "BeginHorizontal, EndHorizontal의 순서가 맞지 않습니다.");
    public void BeginVertical() => Enter(Take(Vertical, "", _ => (null, [])));
    public void EndVertical() => Leave(Vertical, "BeginVertical, EndVertical의 순서가 맞지 않습니다.");

    void Enter(Item group)
    {
        group.Drawn = 0;
        groups.Push(group);
    }

    /// <summary>Closes the innermost group, and warns if it's of another kind.</summary>
    void Leave(string kind, string warning)
    {
        bool isNone = groups.Count == 1;
        if ((isNone || groups.Peek().Kind != kind) && warnings.Value.Add(warning)) InspectorPanel.Assert(false, warning);
        if (!isNone) DropRest(groups.Pop());
    }

    /// <summary>Sets the width of the next control or group. Those beside it share the remaining width.</summary>
    public InspectorLayout Width(float width)
    {
        nextWidth = width;
        return this;
    }

    /// <summary>Places a group's controls, and returns the group's height.</summary>
    static float Arrange(Item group, float width)
    {
        bool isRow = group.Kind == Horizontal;
        float own = group.Items.Sum(item => item.Width ?? 0), x = 0, height = 0;
        int sharing = group.Items.Count(item => item.Width == null);
        float share = isRow ? (width - own - Gap * (group.Items.Count - 1)) / Math.Max(1, sharing) : width;
        foreach (var item in group.Items)
        {
            float itemWidth = item.Width ?? share;
            float itemHeight = item.Kind is Horizontal or Vertical ? Arrange(item, itemWidth) : RowHeight;
            group.Box.Put(item.Box, x, isRow ? 0 : height, itemWidth, itemHeight);
            if (isRow) x += itemWidth + Gap;
            height = isRow ? Math.Max(height, itemHeight) : height + itemHeight;
        }
        return height;
    }

    // ---- Controls ----

    public void Label(string text, float size = 17) =>
        Take("label", "", box => (box.PadText("", 0, 0, UsualWidth, RowHeight, size), [])).Name!.Text = text;

    /// <summary>Shows a button. Returns true once after each click.</summary>
    public bool Button(string text)
    {
        var item = Take("button", "", box =>
        {
            var button = box.PadButton("", 0, 2, UsualWidth, RowHeight - 4, () => { }, 16);
            return (button.Caption, [button]);
        });
        item.Name!.Text = text;
        ((Button)item.Controls[0]).Tapped = _ => item.Input = true;
        return item.TakeInput() != null;
    }

    public bool Toggle(string name, bool value)
    {
        var item = Take("toggle", name, box => (null, [box.PadToggle("", NameWidth, 5)]));
        var toggle = (Toggle)item.Controls[0];
        toggle.Changed = isOn => item.Input = isOn;
        if (item.TakeInput() is bool changed) value = changed;
        toggle.SetQuietly(value);
        return value;
    }

    public int Popup(string name, int selectedIndex, string[] options)
    {
        var item = Take("popup", name, box =>
            (null, [box.PadDropDown("", NameWidth, 2, UsualWidth - NameWidth, RowHeight - 4, [], _ => { })]));
        var choice = (DropDown)item.Controls[0];
        if (!choice.Options.SequenceEqual(options)) choice.Options = options;
        choice.Changed = index => item.Input = index;
        if (item.TakeInput() is int changed) selectedIndex = changed;
        choice.SetQuietly(selectedIndex);
        return selectedIndex;
    }

    public string TextField(string name, string value) => Fields("text", name, [value])[0];
    public int IntField(string name, int value) => Whole(Fields("int", name, [$"{value}"])[0], value);
    public float FloatField(string name, float value) => Number(Fields("float", name, [Text(value)])[0], value);

    public Vector2 Vector2Field(string name, Vector2 value)
    {
        string[] read = Fields("vector", name, [Text(value.X), Text(value.Y)]);
        return new(Number(read[0], value.X), Number(read[1], value.Y));
    }

    public Vector3 Vector3Field(string name, Vector3 value)
    {
        string[] read = Fields("vector3", name, [Text(value.X), Text(value.Y), Text(value.Z)]);
        return new(Number(read[0], value.X), Number(read[1], value.Y), Number(read[2], value.Z));
    }

    /// <summary>Shows a slider with a field. The field also accepts values outside of the slider's range.</summary>
    public int IntSlider(string name, int value, int left, int right)
    {
        value = Math.Max(value, left);
        int moved = (int)MathF.Round(Slide(name, value, left, right, out var field));
        return Whole(Written(field, $"{moved}"), moved);
    }

    public float Slider(string name, float value, float left, float right)
    {
        float moved = Slide(name, value, left, right, out var field);
        return Number(Written(field, Text(moved)), moved);
    }

    float Slide(string name, float value, float left, float right, out InputField field)
    {
        const float trackWidth = UsualWidth - NameWidth - NumberWidth - 2 * Gap;
        var item = Take("slider", name, box =>
        (
            null,
            [
                box.PadTrack("track", NameWidth, RowHeight / 2 - 6, trackWidth),
                box.PadField("", UsualWidth - NumberWidth, 2, NumberWidth, height: RowHeight - 4),
            ]
        ));
        var slider = (Slider)item.Controls[0];
        field = (InputField)item.Controls[1];
        if (item.TakeInput() is float moved) value = moved;
        slider.Changed = null;
        slider.Min = left;
        slider.Max = Math.Max(left, right);
        slider.SetQuietly(value);
        slider.Changed = to => item.Input = to;
        return value;
    }

    string[] Fields(string kind, string name, string[] values)
    {
        var item = Take(name == "" ? $"{kind} alone" : kind, name, box =>
        {
            float left = name == "" ? 0 : NameWidth, width = (UsualWidth - left - Gap * (values.Length - 1)) / values.Length;
            return (null, [.. values.Select((_, i) => box.PadField("", left + i * (width + Gap), 2, width, height: RowHeight - 4))]);
        });
        return [.. values.Select((value, i) => Written((InputField)item.Controls[i], value))];
    }

    /// <summary>
    /// Returns the text of a field. While the developer is typing, that's the typed text; otherwise the field shows the value.
    /// </summary>
    static string Written(InputField field, string value)
    {
        if (Focus.Current == field) return field.Value;
        field.SetQuietly(value);
        return value;
    }

    static string Text(float value) => $"{value:0.0##}";

    /// <summary>Parses a whole number. Returns the old value if the text isn't a number.</summary>
    static int Whole(string text, int value) => int.TryParse(text, out int read) ? read : value;

    /// <summary>
    /// Parses a number. The field shows the value rounded. As long as its text is unchanged, the exact value is returned.
    /// </summary>
    static float Number(string text, float value) => text != Text(value) && float.TryParse(text, out float read) ? read : value;

    // ---- Building ----

    /// <summary>
    /// Returns the next control of the group. The one that was there in the last frame is used again if it's of the same kind.
    /// </summary>
    Item Take(string kind, string name, Func<SceneObject, (Label?, Control[])> build)
    {
        var group = groups.Peek();
        if (group.Drawn < group.Items.Count && group.Items[group.Drawn].Kind != kind) DropRest(group);
        if (group.Drawn == group.Items.Count)
        {
            var box = group.Box.Put(new(kind), 0, 0, UsualWidth, RowHeight);
            var label = name == "" ? null : box.PadText("", 0, 0, NameWidth - Gap, RowHeight, 15, PadLook.Quiet);
            var (own, controls) = build(box);
            Stretch(box);
            group.Items.Add(new(kind, box, own ?? label, controls));
        }
        var item = group.Items[group.Drawn++];
        item.Width = nextWidth;
        nextWidth = null;
        if (name != "") item.Name?.Text = name;
        return item;
    }

    /// <summary>Lets all parts of a control grow with its width, and a caption with its button.</summary>
    static void Stretch(SceneObject box)
    {
        foreach (var part in box.Children)
        {
            var (place, size) = (part.Position, part.Size);
            float left = (place.X + part.Corner.X - box.Corner.X) / box.Width;
            part.Anchors = part.Anchors with { Left = left, Right = left + size.X / box.Width };
            part.Size = size;
            part.Position = place;
            if (part.Get<Button>() != null) Stretch(part);
        }
    }

    /// <summary>Removes the controls that weren't drawn in this frame.</summary>
    static void DropRest(Item group)
    {
        for (int i = group.Drawn; i < group.Items.Count; i++) group.Items[i].Box.Destroy();
        group.Items.RemoveRange(group.Drawn, group.Items.Count - group.Drawn);
    }
}
