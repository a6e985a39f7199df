/*
 * Puts the chat and the team's description on one full-size object. Redraw passes the controller's
 * current team to the description alone; the chat gets no call from here.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>The player's team: its description and the chat.</summary>
sealed class MyTeamUI : Component
{
    readonly TeamInfoHolder teamInfoHolder;

    public MyTeamUI(SceneObject on)
    {
        on.Put(new("my team") { this }, 0, 0, Canvas.Width, Canvas.Height);
        _ = new TeamChatUI(Owner);
        teamInfoHolder = new(Owner);
    }

    public void Redraw() => teamInfoHolder.Setup(TeamDBController.Instance.TeamData);
}
