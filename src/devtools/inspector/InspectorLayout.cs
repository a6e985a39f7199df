using System.Globalization;
using System.Numerics;

namespace Zephra;

/// A column of controls that is described anew in every frame: each call shows a value and returns what the developer has made of it.
/// The rows of the frame before are used again as long as their kinds follow each other in the same way.
public sealed class InspectorLayout(SceneObject column)
{
    const float Width = 310, RowHeight = 38, NameWidth = 112, Gap = 6;

    sealed record Row(string Kind, SceneObject Box, Label? Name, Control[] Controls)
    {
        /// What was clicked or chosen since the last frame.
        public object? Input { private get; set; }

        public object? TakeInput() => (Input, Input = null).Item1;
    }

    readonly List<Row> rows = [];
    int next;

    public void Begin() => next = 0;

    public void End()
    {
        DropFrom(next);
        column.Height = rows.Count * RowHeight;
    }

    public void Label(string text, float size = 17) => Take("label", "", box => (box.PadText("", 0, 0, Width, RowHeight, size), [])).Name!.Text = text;

    /// True once after a click.
    public bool Button(string text)
    {
        var row = Take("button", "", box =>
        {
            var button = box.PadButton("", 0, 2, Width, RowHeight - 4, () => { }, 16);
            return (button.Caption, [button]);
        });
        row.Name!.Text = text;
        ((Button)row.Controls[0]).Tapped = _ => row.Input = true;
        return row.TakeInput() != null;
    }

    public bool Toggle(string name, bool value)
    {
        var row = Take("toggle", name, box => (null, [box.PadToggle("", NameWidth, 5)]));
        var toggle = (Toggle)row.Controls[0];
        toggle.Changed = isOn => row.Input = isOn;
        if (row.TakeInput() is bool changed) value = changed;
        toggle.SetQuietly(value);
        return value;
    }

    public int Popup(string name, int selectedIndex, string[] options)
    {
        var row = Take("popup", name, box => (null, [box.PadDropDown("", NameWidth, 2, Width - NameWidth, RowHeight - 4, [], _ => { })]));
        var choice = (DropDown)row.Controls[0];
        if (!choice.Options.SequenceEqual(options)) choice.Options = options;
        choice.Changed = index => row.Input = index;
        if (row.TakeInput() is int changed) selectedIndex = changed;
        choice.SetQuietly(selectedIndex);
        return selectedIndex;
    }

    public string TextField(string name, string value) => Fields("text", name, [value])[0];

    /// What is no number is left alone.
    public int IntField(string name, int value) =>
        int.TryParse(Fields("int", name, [value.ToString(CultureInfo.InvariantCulture)])[0], CultureInfo.InvariantCulture, out int read) ? read : value;

    public float FloatField(string name, float value) => Number(Fields("float", name, [Text(value)])[0], value);

    public Vector2 Vector2Field(string name, Vector2 value)
    {
        string[] read = Fields("vector", name, [Text(value.X), Text(value.Y)]);
        return new(Number(read[0], value.X), Number(read[1], value.Y));
    }

    static string Text(float value) => value.ToString("0.0##", CultureInfo.InvariantCulture);

    /// What was shown is a little off; it isn't written back unless it was changed.
    static float Number(string text, float value) =>
        text != Text(value) && float.TryParse(text, CultureInfo.InvariantCulture, out float read) ? read : value;

    /// Whoever writes isn't disturbed: his text counts at once and stays as he wrote it.
    string[] Fields(string kind, string name, string[] values)
    {
        var row = Take(kind, name, box =>
        {
            float width = (Width - NameWidth - Gap * (values.Length - 1)) / values.Length;
            return (null, [.. values.Select((_, i) => box.PadField("", NameWidth + i * (width + Gap), 2, width, height: RowHeight - 4))]);
        });
        return [.. values.Select((value, i) =>
        {
            var field = (InputField)row.Controls[i];
            if (Focus.Current == field) return field.Value;
            field.SetQuietly(value);
            return value;
        })];
    }

    // ---- Rows ----

    Row Take(string kind, string name, Func<SceneObject, (Label?, Control[])> build)
    {
        if (next < rows.Count && rows[next].Kind != kind) DropFrom(next);
        if (next == rows.Count)
        {
            var box = column.Put(new(kind), 0, next * RowHeight, Width, RowHeight);
            var label = name == "" ? null : box.PadText("", 0, 0, NameWidth - Gap, RowHeight, 15, PadLook.Quiet);
            var (own, controls) = build(box);
            rows.Add(new(kind, box, own ?? label, controls));
        }
        var row = rows[next++];
        if (name != "") row.Name!.Text = name;
        return row;
    }

    void DropFrom(int first)
    {
        for (int i = first; i < rows.Count; i++) rows[i].Box.Destroy();
        rows.RemoveRange(first, rows.Count - first);
    }
}
