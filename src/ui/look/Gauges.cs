namespace Zephra;

/// <summary>What shows numbers, placed as everything else of the look.</summary>
public static class Gauges
{
    extension(SceneObject on)
    {
        /// <summary>How much the player has of something. Where a tap on it leads to more, it has a plus.</summary>
        public Label Counter(string icon, float x, float y, float width = 184, Action<SceneObject>? tapped = null)
        {
            var pill = on.Panel("ui_pill", x, y, width, 48);
            pill.Picture(icon, -15.5f, -4.5f, 55, 55);
            var number = pill.Text("", 38, 0, width - (tapped == null ? 52 : 84), 47, 23, Tone.Ink);
            if (tapped == null) return number;
            pill.Add(new Button(tapped));
            var plus = pill.Panel("btn_green_s", width - 46, 0, 48, 48);
            plus.Name = "btnPlus";
            plus.Picture("ic_plus", 9, 7, 30, 30);
            return number;
        }

        /// <summary>What remains of a time, as soon as it's told of which. It's no wider than its text needs.</summary>
        public Timer Countdown(float x, float y, float width = 160)
        {
            var pill = on.Panel("ui_pill", x, y, width, 38);
            pill.Picture("ic_clock", 0, 0, 24, 24);
            var text = pill.Text("", 0, 0, 0, 37, 20, Tone.Ink);
            text.Owner.Add(new FitText(width - 48) { FitHeight = false });
            pill.Add(new Row(5) { Padding = new(12, 0, 16, 0), FitWidth = true });
            return pill.Add(new Timer(text));
        }

        /// <summary>Gold for scores and the pass ("ui_bar_fill"), aqua on the way to a prize, green for time.</summary>
        public Bar Bar(float x, float y, float width, float height, string fill = "ui_bar_fill")
        {
            var track = on.Panel("ui_bar_track", x, y, width, height);
            var filled = track.Picture(fill, 0, 0, 0, 0);
            var label = track.Text("", 20, 0, width - 40, height - 1, height * 0.54f, Tone.Ink);
            return track.Add(new Bar(filled.Owner, label));
        }
    }
}
