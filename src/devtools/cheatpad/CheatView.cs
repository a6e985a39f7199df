/*
 * Lists the cheats registered with CheatPadManager as buttons, in two columns under a heading for
 * each caller. The list is cleared and built again whenever the component is enabled, so it
 * doesn't follow cheats that come or go in between.
 */
namespace Zephra;

/// <summary>The cheats that screens and features offer at the moment at which the tab is opened.</summary>
public sealed class CheatView : Component
{
    const float RowHeight = 66, ButtonWidth = 326, ButtonHeight = 58, SecondColumn = 364, HeadHeight = 42, GroupSpace = 10;

    readonly SceneObject content;

    CheatView(SceneObject view)
    {
        content = view.PadScroll();
        view.Add(this);
    }

    public static SceneObject Build() => new CheatView(new("Cheat")).Owner;

    protected override void OnEnabled()
    {
        content.Clear();
        float y = 0;
        foreach (var group in CheatPadManager.GetCheatInfos().GroupBy(cheat => cheat.Caller))
        {
            content.PadHead(group.First().CallerName, PadLook.Margin + 2, y + 12);
            y += HeadHeight;
            int count = 0;
            foreach (var cheat in group)
            {
                // Even counts stand left, odd ones right, and count / 2 is the row: the third
                // button, with count 2, begins row 1.
                content.PadButton(cheat.ButtonName, count % 2 == 0 ? PadLook.Margin : SecondColumn, y + count / 2 * RowHeight, ButtonWidth,
                    ButtonHeight, () => Travel.Change(cheat.Pressed));
                count++;
            }
            // Rounds up to full rows: three buttons take two, so 132 units and the space.
            y += (count + 1) / 2 * RowHeight + GroupSpace;
        }
        content.Height = y;
    }
}
