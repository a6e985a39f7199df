namespace Zephra;

/// <summary>Keys and mouse buttons on the screen, for devices that have only touch.</summary>
public static class InputInspector
{
    static readonly Key[][] keys =
    [
        [Key.Escape, Key.Enter, Key.Space], [Key.Left, Key.Right, Key.Tab], [Key.Q, Key.W, Key.Z], [Key.OpenBracket, Key.CloseBracket],
    ];

    public static void Open()
    {
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(Draw);
    }

    static void Draw(InspectorLayout layout)
    {
        layout.Label("Keys and mouse", 20);
        int button = layout.Popup("A tap is", (int)MobileInput.MouseButtonIndex, Enum.GetNames<PointerButton>());
        MobileInput.SwitchMouseButton((PointerButton)button);
        foreach (var held in (Key[])[Key.Alt, Key.Control, Key.Shift]) HeldKey(layout, held, $"{held}");
        foreach (var row in keys)
        {
            layout.BeginHorizontal();
            foreach (var key in row)
                if (layout.Button($"{key}")) Press(key).Forget();
            layout.EndHorizontal();
        }
    }

    /// <summary>Adds a switch for a key: one tap holds the key down, the next one releases it.</summary>
    public static void HeldKey(InspectorLayout layout, Key key, string name)
    {
        bool isDown = Keyboard.IsDown(key);
        if (layout.Toggle(name, isDown) == isDown) return;
        if (isDown) Keyboard.Up(key);
        else Keyboard.Down(key);
    }

    static async Task Press(Key key)
    {
        Keyboard.Down(key);
        await After.Frame();
        Keyboard.Up(key);
    }
}
