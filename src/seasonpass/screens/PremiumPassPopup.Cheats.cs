/*
 * Lets a developer raise the season's count to a goal, then plays the usual progress animation so
 * that the steps open just as they do for earned badges.
 */
namespace Zephra;

/// <summary>For developers: completes steps of the pass, and shows the season's dates.</summary>
public sealed partial class PremiumPassPopup
{
    void AddCheats()
    {
        CheatPadManager.AddCheatButtons(this,
            ("Season Pass - Clear Step", () => CheatCollect(PremiumPassManager.CurrentLockStep?.GoalSum ?? season.GetTotalGoalSum())),
            ("Season Pass - Clear All Steps", () => CheatCollect(season.GetTotalGoalSum())));
        if (CheatManager.IsCheat)
            head.Text("", 100, 102, 440, 20, 12, Tone.Ink).Text =
                $"Current season: {season.StartTime:yy-MM-dd} ~ {season.EndTime:yy-MM-dd} "
                + $"<color=yellow>season number {season.SeasonNumber}</color>";
    }

    void CheatCollect(int total)
    {
        // Collect takes the difference: for a total of 30 with 12 collected, it gets 18.
        season.Collect(total - season.CurrentCount);
        state = PremiumPassPopupState.ProgressCheck;
        Animate().Forget();
    }
}
