/*
 * Lays out the block buttons, a preview of the current choice and a legend in one panel, all built
 * once by the constructor. A click on a button only calls `choose` with its type; nothing here
 * remembers the choice. The caller has to answer with `Show`, which moves the highlight and
 * updates the name and the large picture. Buttons and picture share the nested `Block` drawable,
 * at different scales.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Buttons for all types of blocks, by family. The brush paints the chosen type. A legend below the buttons explains the mouse and the
/// keys.
/// </summary>
public sealed class EditorPalette
{
    const int Columns = 5, Step = 3;
    const float Width = 50, Height = 42, PitchX = 53, PitchY = 44, HeadRoom = 30, Top = 34, Bottom = 570, BrickScale = 0.547f,
        TallestBlock = 30;

    static readonly (BlockFamily Family, string Title)[] families =
    [
        (BlockFamily.Plain, "BLOCKS"), (BlockFamily.Covered, "COVERED"), (BlockFamily.Bomb, "BOMBS"),
        (BlockFamily.Token, "A BALL FLIES THROUGH"),
    ];

    static readonly SKColor chosen = new(0xFF4A3A98), resting = new(0xFF2A2068);

    /// <summary>
    /// Filled by `AddButton` and read by `Show`. A type may have only one button, as `Add` throws
    /// on a second one.
    /// </summary>
    readonly Dictionary<TileType, (Plate Plate, SceneObject Frame)> buttons = [];
    readonly Label name;
    readonly Block picture = new(0.81f);

    public EditorPalette(SceneObject page, Action<TileType> choose)
    {
        var panel = page.Plate("palette", 12, 74, 288, 914, EditorLook.Panel, EditorLook.Line, 14);
        float y = Top;
        foreach (var (family, title) in families)
        {
            panel.Words(title, 16, y - 26, 260, 13, EditorLook.Head);
            BlockKind[] kinds = [.. BlockKinds.All.Where(kind => kind.Family == family)];
            for (int i = 0; i < kinds.Length; i++)
                AddButton(panel, kinds[i], 12 + i % Columns * PitchX, y + i / Columns * PitchY, choose);
            // Rounds the number of rows up: 7 kinds need (7 + 4) / 5 = 2 rows, so the next family
            // starts 2 × 44 + 30 = 118 lower.
            y += (kinds.Length + Columns - 1) / Columns * PitchY + HeadRoom;
        }
        // Everything from here down has a fixed place, so the families must fit above it. With
        // four titles, ten rows of buttons end at 562; an eleventh would cross this line.
        panel.EditLine(Bottom);
        panel.Put(new("picture") { picture }, 12, 580, 64, 48);
        name = panel.Words("", 84, 592, 196, 20, SKColors.White);
        AddLegend(panel, 632);
    }

    void AddButton(SceneObject panel, BlockKind kind, float x, float y, Action<TileType> choose)
    {
        var plate = panel.Plate($"{kind.Type}", x, y, Width, Height, resting, resting, 9);
        plate.Put(new("block") { new Block(BrickScale) { Kind = kind } }, 0, 0, Width, Height);
        var frame = plate.Picture("ui_focus", -4, -4, Width + 8, Height + 8);
        frame.Color = Tone.Gold.Base;
        plate.Add(new Button(_ => choose(kind.Type)) { MinTouch = 0 });
        buttons.Add(kind.Type, (plate.Get<Plate>()!, frame.Owner));
    }

    /// <summary>
    /// A type without a button leaves all of them unmarked, but its name and picture still appear.
    /// </summary>
    public void Show(TileType type)
    {
        foreach (var (each, (plate, frame)) in buttons)
        {
            plate.Face = each == type ? chosen : resting;
            frame.Active = each == type;
        }
        name.Text = $"{type}";
        picture.Kind = type.Kind;
    }

    static void AddLegend(SceneObject panel, float y)
    {
        (string[] Signs, string Text)[] lines =
        [
            (["ic_mouse_left"], "paint; again: life ×2, ×3"), (["ic_mouse_right"], "empty"), (["ic_mouse_wheel"], "type the life"),
            (["Ctrl", "ic_mouse_left"], "take the kind"), (["[", "]"], "slide"), (["Q", "W"], "turn"), (["Tab"], "next row’s life"),
            (["Ctrl", "Z", "Y"], "undo, redo"),
        ];
        foreach (var (signs, text) in lines)
        {
            float x = 14;
            foreach (string sign in signs)
            {
                bool isPicture = sign.StartsWith("ic_");
                float width = isPicture ? 32 : 18 + 9 * sign.Length;
                if (isPicture) panel.Picture(sign, x - 3, y, width, width);
                else panel.Panel("ui_key", x, y, width, 30).PadText(sign, 0, 0, width, 26, 13, new(0xFF2C2064), 0.5f);
                x += width + 2;
            }
            // Texts line up at 88 unless the signs reach further: Ctrl and the mouse end at x =
            // 104, which moves their text to 108.
            panel.Words(text, Math.Max(88, x + 4), y + 4, 190, 14.5f);
            y += 33;
        }
    }

    /// <summary>Draws a block in the middle of its object, scaled down if it's too high.</summary>
    sealed class Block(float scale) : Drawable
    {
        public BlockKind? Kind { get; set; }

        protected override void Draw(SKCanvas canvas, SKRect box)
        {
            if (Kind == null) return;
            // The tallest picture of the kind decides. Sprites that aren't found count as 0, and
            // dividing by that gives infinity, so `Min` then keeps the plain scale.
            float height = Kind.PicturesAt(Step).Max(name => Sprites.Find(name)?.Native.Y ?? 0);
            // On a button, a height of 60 gives min(0.547, 30 / 60) = 0.5. The large picture
            // shrinks from the same height on, about 55, in proportion.
            PreviewBlock.Draw(canvas, Kind, Step, new Vector2(box.MidX, box.MidY),
                Math.Min(scale, scale / BrickScale * TallestBlock / height));
        }
    }
}
