namespace Zephra;

/// <summary>Builds controls that show numbers. Positions are given as in <see cref="Look"/>.</summary>
public static class Gauges
{
    /// <summary>The width that a counter's plus takes from the number, in canvas units.</summary>
    public const float PlusRoom = 32;

    extension(SceneObject on)
    {
        /// <summary>Adds a counter for something that the player owns. If the counter can be tapped to get more, it shows a plus.</summary>
        public Label Counter(string icon, float x, float y, float width = 184, Action<SceneObject>? tapped = null)
        {
            var pill = on.Panel("ui_pill", x, y, width, 48);
            pill.Picture(icon, -15.5f, -4.5f, 55, 55);
            var number = pill.Text("", 38, 0, width - 52 - (tapped == null ? 0 : PlusRoom), 47, 23, Tone.Ink);
            if (tapped == null) return number;
            pill.Add(new Button(tapped) { GreysOut = false });
            var plus = pill.Panel("btn_green_s", width - 46, 0, 48, 48);
            plus.Name = "btnPlus";
            plus.Picture("ic_plus", 9, 7, 30, 30);
            return number;
        }

        /// <summary>Adds a countdown, which is only as wide as its text. It begins when the returned timer is started.</summary>
        public Timer Countdown(float x, float y, float width = 160)
        {
            var pill = on.Panel("ui_pill", x, y, width, 38);
            pill.Picture("ic_clock", 0, 0, 24, 24);
            var text = pill.Text("", 0, 0, 0, 37, 20, Tone.Ink);
            text.Owner.Add(new FitText(width - 48) { FitHeight = false });
            pill.Add(new Row(5) { Padding = new(12, 0, 16, 0), FitWidth = true });
            return pill.Add(new Timer(text));
        }

        /// <summary>
        /// Adds a progress bar. Its colours are gold for scores and the season pass ("ui_bar_fill"), aqua for the way to a reward, and
        /// green for time.
        /// </summary>
        public Bar Bar(float x, float y, float width, float height, string fill = "ui_bar_fill")
        {
            var track = on.Panel("ui_bar_track", x, y, width, height);
            var filled = track.Picture(fill, 0, 0, 0, 0);
            var label = track.Text("", 20, 0, width - 40, height - 1, height * 0.54f, Tone.Ink);
            return track.Add(new Bar(filled.Owner, label));
        }
    }
}
