using SkiaSharp;

namespace Zephra;

/// <summary>Builds the level editor's controls in the style of the developers' tools. They're in English only.</summary>
static class EditorLook
{
    public static readonly SKColor Panel = new(0xFF201858), Button = new(0xFF3A2C86), Line = new(0xFF3D3088), Head = new(0xFF8A7BD0),
        Word = new(0xFFB3A4EE), Marker = new(0xFF26CFE0);

    extension(SceneObject on)
    {
        public SceneObject EditPanel(string title, float x, float y, float width, float height)
        {
            var panel = on.Plate(title, x, y, width, height, Panel, Line, 14);
            panel.PadText(title, 16, 10, width - 32, 22, 14, Head);
            return panel;
        }

        public void EditLine(float y) => on.Put(new("line") { new Plate(Line, Line, 0) }, 2, y, on.Width - 4, 2);

        public Label Words(string text, float x, float y, float width, float size = 16, SKColor? color = null, float align = 0) =>
            on.PadText(text, x, y, width, 24, size, color ?? Word, align);

        public Button EditButton(string name, string text, float x, float y, float width, Action tapped, string? glyph = null,
            float height = 36)
        {
            var button = text == "" ? on.PadGlyph(glyph!, x, y, width, height, Tap)
                : on.PadButton(text, x, y, width, height, Tap, 16, glyph);
            button.Owner.Name = name;
            button.Owner.Get<Plate>()!.Face = Button;
            button.MinTouch = 0;
            return button;

            void Tap()
            {
                if (!Pointer.IsDoubleClickOnClosed) tapped();
            }
        }

        /// <summary>
        /// Adds a text field. `written` is called when the user has typed and leaves the field, also by Enter. Escape takes the text back.
        /// </summary>
        public InputField EditField(string name, float x, float y, float width, Action<string> written, float align = 0,
            string? glyph = null, float height = 36)
        {
            var field = on.PadField(name, x, y, width, height: height, glyph: glyph, size: 17, align: align);
            field.MinTouch = 0;
            field.IsSelectedByClick = true;
            field.Submitted = _ => Focus.Current = null; // the next keys are for the board
            string before = "";
            field.Selected = text => before = text;
            field.Ended = text =>
            {
                if (Keyboard.IsDown(Key.Escape)) field.SetQuietly(before);
                else if (field.IsEdited) written(text);
            };
            return field;
        }

        /// <summary>Adds a field for a number. If the user leaves another text there, the last number comes back.</summary>
        public InputField NumberField(string name, float x, float y, float width, Action<int>? written = null, string? glyph = null,
            float height = 36)
        {
            string last = "";
            InputField? field = null;
            field = on.EditField(name, x, y, width, text =>
            {
                bool isNumber = int.TryParse(text, out int number);
                field!.SetQuietly(isNumber ? $"{number}" : last);
                if (isNumber) written?.Invoke(number);
            }, 0.5f, glyph, height);
            field.Selected += text => last = text;
            field.Rule = TypingRules.Integer;
            return field;
        }
    }
}
