namespace Zephra;

/// <summary>
/// The players of a league by place. During the league, a copy of the player's own row stays at the table's edge while the row itself is
/// scrolled out of view.
/// </summary>
public sealed class LeagueTable : Component
{
    const float Gap = 6, Side = 14, End = 12, EdgeHeight = 100;

    readonly SceneObject content;
    readonly ScrollView scroll;
    SceneObject? mine, above, below;

    public LeagueTable(SceneObject on, float x, float y, float width, float height)
    {
        on.Panel("ui_well", x, y, width, height).Add(this);
        content = new SceneObject("rows", width, 0) { new Column(Gap) { FitHeight = true, Padding = new(Side, End) } };
        content.Pivot = new(0.5f, 1);
        content.Anchors = Anchors.TopCenter;
        scroll = new ScrollView(content) { Scrolled = _ => ShowMine() };
        Owner.Put(new("view") { new Clip(20), scroll, content }, 0, 0, width, height);
    }

    /// <summary>Shows the places in their order. With the final result, the table scrolls to the player's own row.</summary>
    public void Show(LeagueLook look, IReadOnlyList<LeaguePlace> places, bool isFinal)
    {
        for (int i = 0; i < places.Count; i++)
        {
            var row = new LeagueRow(look, i + 1, places[i]).Owner;
            content.Add(row);
            if (!places[i].IsMine) continue;
            mine = row;
            if (isFinal) row.Scale = new(1.04f);
            else
            {
                above = Edge(0);
                below = Edge(Owner.Height - EdgeHeight);
            }

            SceneObject Edge(float y)
            {
                var edge = Owner.Panel("ui_well", 0, y, Owner.Width, EdgeHeight);
                edge.Put(new LeagueRow(look, i + 1, places[i]).Owner, Side, 11, LeagueRow.Width, LeagueRow.Height);
                edge.Active = false;
                return edge;
            }
        }
        if (isFinal && mine != null) Reveal(mine).Forget();
    }

    /// <summary>Scrolls to the row in the next frame, when the layout has placed it.</summary>
    async Task Reveal(SceneObject row)
    {
        await After.Frame();
        if (!IsDestroyed) scroll.Reveal(row, atOnce: true);
    }

    void ShowMine()
    {
        if (above == null || below == null || mine == null) return;
        float middle = Owner.FromWorld(mine.WorldCenter).Y - Owner.Corner.Y;
        above.Active = middle > Owner.Height;
        below.Active = middle < 0;
    }
}
