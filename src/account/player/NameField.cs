namespace Zephra;

/// <summary>
/// The text field for the player's name. It accepts only the letters A to Z and digits, which everybody can read and type.
/// </summary>
public sealed class NameField
{
    public const int MaxLength = 15;

    readonly InputField inputField;
    readonly Label count;
    readonly Picture box;

    public NameField(SceneObject on, float y)
    {
        var field = on.Panel("ui_input_on", 96, y, 448, 80);
        box = field.Get<Picture>()!;
        inputField = field.Add(new InputField(Tone.Paper.Letters(31)) { Limit = MaxLength, Padding = new(82, 0) });
        count = field.Text("", 370, 24, 60, 30, 17, align: 1);
        count.Color = Tone.SecondText;
        inputField.Changed = text =>
        {
            string allowed = string.Concat(text.Where(char.IsAsciiLetterOrDigit));
            HasRefused = allowed != text;
            if (HasRefused) inputField.SetQuietly(allowed);
            Changed?.Invoke();
        };
        inputField.Submitted = _ => Submitted?.Invoke();
        Owner = field;
    }

    public SceneObject Owner { get; }

    public Action? Changed { get; init; }
    public Action? Submitted { get; init; }

    public string Value => inputField.Value;

    /// <summary>Whether the last text that was typed or pasted contained characters that aren't allowed.</summary>
    public bool HasRefused { get; private set; }

    /// <summary>Fills in a text that the player can change.</summary>
    public void Begin(string text)
    {
        inputField.SetQuietly(text);
        HasRefused = false;
        Focus.Current = inputField;
    }

    public void Show(bool isGood)
    {
        box.Name = isGood ? "ui_input_on" : "ui_input_bad";
        count.Text = $"{inputField.Value.Length}/{MaxLength}";
    }
}
