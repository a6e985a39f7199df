/*
 * Builds a short-lived bubble with buttons above a member's row. Show derives the possible actions
 * from the two ranks, drops an earlier bubble, draws the new one on a canvas of its own and starts
 * a sequence that ends in Hide. A tap on a button or on the blocker behind the bubble also leads
 * to Hide. The fields for the bubble and its sequence hold the current one, so both ways of
 * closing stop the timer first.
 */
using System.Numerics;

namespace QarthPlatform.Trovan.Kit;

/// What can be done with a member, beside his row. It goes by itself, and as soon as something else is tapped.
sealed class HoverBubble
{
    const float Width = 408, Height = 152, PopSeconds = 0.2f, RestSeconds = 2;

    readonly SceneObject on;
    readonly Action<MemberAction, TeamMember> chosen;
    SceneObject? bubble;
    Tween? sequence;

    /// Above a popup.
    public HoverBubble(SceneObject on, Action<MemberAction, TeamMember> chosen) => (this.on, this.chosen) = (on, chosen);

    /// The row stays in sight.
    public void Show(SceneObject row, TeamMember member, MemberRank mine)
    {
        // Ranks are compared by their order in the enum. A leader gets Promote and Kick for a
        // plain member, Demote and Kick for a co-leader. A co-leader gets Kick for a plain member,
        // and nothing for another co-leader.
        MemberAction[] actions =
        [
            .. mine == MemberRank.Leader && member.Rank == MemberRank.Member ? [MemberAction.Promote] : Array.Empty<MemberAction>(),
            .. mine == MemberRank.Leader && member.Rank == MemberRank.CoLeader ? [MemberAction.Demote] : Array.Empty<MemberAction>(),
            .. mine >= MemberRank.CoLeader && member.Rank < mine ? [MemberAction.Kick] : Array.Empty<MemberAction>(),
        ];
        // This comes before Remove, so a bubble that is already open stays if there's nothing to
        // offer for this member.
        if (actions.Length == 0) return;
        Remove();
        int order = on.GetUpwards<Canvas>()!.Order + 100;
        var screen = bubble = Canvas.Screen("member actions", order);
        screen.SetParent(on, keepWorldPlace: true);
        UIBlocker.Setup(screen, Hide, order - 1);
        var place = screen.FromWorld(row.WorldCenter);
        // The place is measured from the canvas's centre with y upwards, but x and y here count
        // from the top left. The box ends 18 above the row's upper edge.
        float x = place.X + Canvas.Width / 2 - Width / 2, y = Canvas.Height / 2 - place.Y - row.Height / 2 - Height - 18;
        var box = screen.Bubble(x, y, Width, Height, x + Width / 2, y + Height + 10);
        box.PlayerText(member.UserName, 20, 14, Width - 40, 42, 25, align: 0.5f);
        // Buttons are 176 wide with gaps of 12, hence the step of 188, and the last gap is taken
        // off. Two buttons start at (408 - 376 + 12) / 2 = 22, a single one at 116.
        float left = (Width - actions.Length * 188 + 12) / 2;
        foreach (var (i, action) in actions.Index())
        {
            var (glyph, tone) = action switch
            {
                MemberAction.Kick => ("ic_user_remove", Tone.Vermilion),
                MemberAction.Promote => ("ic_crown", Tone.Azure),
                _ => ("ic_down", Tone.Azure),
            };
            box.Button($"btn{action}", $"{action}", left + i * 188, 60, 176, 72, 24, tone, _ =>
            {
                KzSoundHelper.Play("trovan_button_click");
                Hide();
                chosen(action, member);
            }, glyph);
        }
        var fade = FadeEffect.FadeOf(box);
        fade.Alpha = 0;
        // Kept so that it can be killed: otherwise the timer of an old bubble would hide the next
        // one.
        sequence = new Sequence().Append(box.PunchScale(0.05f, PopSeconds, 1 / PopSeconds)).Join(fade.AlphaTo(1, PopSeconds)).Wait(RestSeconds).Then(Hide);
    }

    public void Hide()
    {
        // Calls for a bubble that is gone or already fading end here, as the field is cleared
        // before the fade. A Show during the fade thus leaves the old bubble to destroy itself.
        if (bubble is not { IsDestroyed: false } leaving) return;
        bubble = null;
        sequence?.Kill();
        UIBlocker.Hide(leaving);
        var fade = FadeEffect.FadeOf(leaving);
        // Its buttons can't be tapped again while it fades.
        fade.TakesPointer = false;
        new Sequence().Append(fade.AlphaTo(0, PopSeconds)).Then(leaving.Destroy);
    }

    /// At once, for the next one.
    void Remove()
    {
        sequence?.Kill();
        if (bubble is { IsDestroyed: false }) bubble.Destroy();
        bubble = null;
    }
}
