namespace Zephra;

/// An adventure: stages of levels, each to be cleared in one go for a chest. A lost level begins its stage again. Each adventure says what
/// its stages are, when it's on, and where it's kept:
///
///     public sealed class CustomAdventureManager : AdventureManager<CustomAdventureManager>
public abstract class AdventureManager<T> : Singleton<T> where T : AdventureManager<T>, new()
{
    /// How much of the player's progress the board has shown. When he comes, that's all that there was before.
    static readonly PerPlayer<(int Stage, int Clears)> shown = new(static () => (StageIndex, ClearCount));

    /// A level is being played whose result isn't known yet.
    static readonly PerPlayer<bool> isPlaying = new();

    // ---- What each adventure says ----

    protected abstract IReadOnlyList<StageData> StageTable { get; }
    protected virtual string StageKey => "ADVENTURE_STAGE_INDEX";
    protected virtual string CountKey => "ADVENTURE_CLEAR_COUNT";

    /// The player may take part now.
    protected abstract bool IsOpen { get; }

    /// Gives the player what is in a stage's chest.
    protected abstract void GetReward(StageData stage);

    // ---- How far the player is ----

    public static IReadOnlyList<StageData> Stages => Instance.StageTable;

    /// -1 until he enters the adventure, and behind the last stage when he has opened all chests.
    public static int StageIndex => Preferences.GetInt(Instance.StageKey, -1);

    /// Levels cleared in a row.
    public static int ClearCount => Preferences.GetInt(Instance.CountKey);

    public static int PrevStageIndex => shown.Value.Stage;
    public static int PrevClearCount => shown.Value.Clears;

    public static StageData Stage => Stages[StageIndex];

    public static bool IsPlayed => StageIndex != -1;
    public static bool IsComplete => StageIndex >= Stages.Count;

    /// The chest is reached, but not opened.
    public static bool IsClearStage => IsPlayed && !IsComplete && ClearCount == Stage.levelCount;

    public static bool IsShow() => Instance.IsOpen && !IsComplete;

    // ---- What he does ----

    protected static void Stand(int stage, int clears) => Preferences.Together(() =>
    {
        _ = shown.Value;
        PrefsHelper.SetInt(Instance.StageKey, stage);
        PrefsHelper.SetInt(Instance.CountKey, clears);
    });

    /// The board has shown all progress so far.
    public static void Acknowledge() => shown.Value = (StageIndex, ClearCount);

    public static void EnterEvent()
    {
        if (!IsPlayed) Stand(0, 0);
    }

    public static void StartLevel() => isPlaying.Value = true;

    /// Once for each time that a level is played.
    public static void SetResult(bool isClear)
    {
        if (!isPlaying.Value) return;
        isPlaying.Value = false;
        shown.Value.Clears = ClearCount;
        Stand(StageIndex, isClear ? ClearCount + 1 : 0);
    }

    /// Its coins are still to fly to their counter. False where no chest is reached.
    public static bool OpenChest()
    {
        if (!IsClearStage) return false;
        Preferences.Together(static () =>
        {
            Instance.GetReward(Stage);
            Stand(StageIndex + 1, 0);
        });
        shown.Value.Clears = 0;
        return true;
    }

    /// Forgets the adventure, as if the player had never entered it.
    protected static void Reset()
    {
        Stand(-1, 0);
        Acknowledge();
    }
}
