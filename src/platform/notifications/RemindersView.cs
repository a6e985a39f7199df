namespace Zephra;

/// <summary>
/// Shows developers the reminders that would come if the player left now, and the reminders that came due while the game was closed.
/// </summary>
static class RemindersView
{
    const float RowHeight = 40;

    public static SceneObject Build()
    {
        var view = new SceneObject("Reminders");
        var on = view.PadScroll();
        float y = 12;
        LocalPush.Register();
        List("To come", Alarm.Entrys);
        List("Since the game was closed", Alarm.Missed);
        on.Height = y;
        return view;

        void List(string head, IEnumerable<Alarm.Entry> entrys)
        {
            on.PadHead(head, PadLook.Margin, y);
            y += RowHeight;
            foreach (var entry in entrys.OrderBy(entry => entry.time))
            {
                on.PadText($"{entry.time:MM-dd HH:mm}  {entry.msg}", PadLook.Margin, y, PadLook.Width - 2 * PadLook.Margin, RowHeight);
                y += RowHeight;
            }
            y += RowHeight / 2;
        }
    }
}
