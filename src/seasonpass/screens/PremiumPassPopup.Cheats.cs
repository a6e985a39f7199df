namespace Zephra;

/// For developers.
public sealed partial class PremiumPassPopup
{
    void AddCheats() => CheatPadManager.AddCheatButtons(this,
        ("Season Pass - Clear Step", () => CheatCollect(PremiumPassManager.LockStep?.GoalSum ?? season.TotalGoalSum)),
        ("Season Pass - Clear All Steps", () => CheatCollect(season.TotalGoalSum)));

    void CheatCollect(int badges)
    {
        season.Collect(badges - season.GetCount(SeasonCountType.CURRENT));
        state = PremiumPassPopupState.ProgressCheck;
        Animate().Forget();
    }
}
