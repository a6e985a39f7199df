/*
 * Builds one row of the table completely in the constructor, from the league's look and the
 * player's place; nothing here changes it later, so new data needs a new row. The component adds
 * itself to the object it has built, and LeagueTable takes that object as Owner to put it into the
 * list or at the edge.
 */
namespace Zephra;

/// <summary>One player in the table of a league.</summary>
public sealed class LeagueRow : Component
{
    public const float Width = 516, Height = 78;

    public LeagueRow(LeagueLook league, int rank, LeaguePlace place)
    {
        var look = place.IsMine ? league.Mine : league.Others;
        var row = new SceneObject($"{rank}", Width, Height) { new Picture(look.Board) { TakesPointer = false } };
        if (Medal.PictureOf(rank) is { } medal) row.Picture(medal, 11, 5, 61, 61);
        else Write($"{rank}", 6, 72, 26, align: 0.5f);
        row.PlayerText(place.Name, 84, 16, 194, 42, 23).Color = look.Text;
        if (place.Prize is var (id, count))
        {
            var picture = row.Picture(new RewardInfo(id, count).Picture, 282, 16, 40, 40);
            if (id != "coin") picture.Owner.Scale = new(1.25f);
            // 500 coins are shown as "500", two hammers as "x2".
            Write(id == "coin" ? $"{count}" : $"x{count}", 336, 70, 21, align: 0);
        }
        row.Panel(look.Count, 416, 17, 86, 40);
        row.Picture(league.Sign, 394, 12, 48, 48);
        // Limits the long before the cast, which could otherwise wrap round: 3,000,000,000 is
        // shown as 2,147,483,647, and a negative score as 0.
        row.Text("", 440, 17, 56, 39, 21, Tone.Ink).SetNumber((int)Math.Clamp(place.Score, 0, int.MaxValue));
        row.Add(this);

        void Write(string text, float x, float width, float size, float align)
        {
            var label = row.Text("", x, 16, width, 42, size, align: align);
            label.Color = look.Text;
            label.Text = text;
        }
    }
}
