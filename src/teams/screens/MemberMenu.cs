/*
 * Decides what the player may do with a member, and lets a HoverBubble show it. Show collects the
 * actions from both ranks and passes Fill as a callback, which puts the member's name and the
 * buttons into the box. A tap closes the bubble and then reports the action and the member to the
 * owner's callback.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>The menu with which leaders and co-leaders promote, demote or remove a member.</summary>
sealed class MemberMenu(SceneObject on, Action<MemberAction, TeamMember> chosen)
{
    const float Width = 408, Height = 152;

    readonly HoverBubble bubble = new(on);

    public void Show(SceneObject row, TeamMember member, MemberRank mine)
    {
        List<MemberAction> actions = [];
        if (mine == MemberRank.Leader && member.Rank == MemberRank.Member) actions.Add(MemberAction.Promote);
        if (mine == MemberRank.Leader && member.Rank == MemberRank.CoLeader) actions.Add(MemberAction.Demote);
        // Promote and Demote exclude each other, so Kick makes two actions at most. They take 2 *
        // 188 - 12 = 364 of the 408 units.
        if (mine >= MemberRank.CoLeader && member.Rank < mine) actions.Add(MemberAction.Kick);
        if (actions.Count > 0) bubble.Show(row, Width, Height, box => Fill(box, member, actions));
    }

    void Fill(SceneObject box, TeamMember member, List<MemberAction> actions)
    {
        box.PlayerText(member.UserName, 20, 14, Width - 40, 42, 25, align: 0.5f);
        float left = (Width - actions.Count * 188 + 12) / 2;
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
                // Closed first, so the bubble is already on its way out when the callback opens
                // something else.
                Hide();
                chosen(action, member);
            }, glyph);
        }
    }

    public void Hide() => bubble.Hide();
}
