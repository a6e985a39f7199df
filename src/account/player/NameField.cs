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

    /// <summary>Whether characters were refused, and the player has only typed on since then. The player may not have noticed.</summary>
    bool lacksLetters;

    /// <summary>The length of the text after the player's last change.</summary>
    int length;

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
            bool isRefused = allowed != text;
            if (isRefused) inputField.SetQuietly(allowed);
            lacksLetters = isRefused || lacksLetters && allowed.Length > length;
            length = allowed.Length;
            HasRefused = isRefused || lacksLetters && UserNickNameManager.IsValidNameLength(allowed);
            Changed?.Invoke();
        };
        inputField.Submitted = _ => Submitted?.Invoke();
        Owner = field;
    }

    public SceneObject Owner { get; }

    public Action? Changed { get; init; }
    public Action? Submitted { get; init; }

    public string Value => inputField.Value;

    /// <summary>
    /// Whether to tell the player which characters are allowed: others have just been typed or pasted, or the player has typed on since
    /// then, and the name could be stored without them.
    /// </summary>
    public bool HasRefused { get; private set; }

    /// <summary>Fills in a text that the player can change.</summary>
    public void Begin(string text)
    {
        inputField.SetQuietly(text);
        HasRefused = lacksLetters = false;
        Focus.Current = inputField;
    }

    public void Show(bool isGood)
    {
        box.Name = isGood ? "ui_input_on" : "ui_input_bad";
        count.Text = $"{inputField.Value.Length}/{MaxLength}";
    }
}
