namespace Zephra;

/// <summary>
/// An adventure: stages of levels, each to be cleared in one go for a chest. A lost level begins its stage again. Each adventure says what
/// its stages are, when it's on, and where it's kept:
/// <code>public sealed class CustomAdventureManager : AdventureManager&lt;CustomAdventureManager></code>
/// </summary>
public abstract class AdventureManager<T> : Singleton<T> where T : AdventureManager<T>, new()
{
    /// <summary>How much of the player's progress the board has shown. When he comes, that's all that there was before.</summary>
    static readonly PerPlayer<(int Stage, int Clears)> shown = new(static () => (StageIndex, ClearCount));

    // ---- What each adventure says ----

    protected abstract IReadOnlyList<StageData> StageTable { get; }
    protected virtual Kept<int> KeptStage { get; } = new("ADVENTURE_STAGE_INDEX", -1);
    protected virtual Kept<int> KeptClears { get; } = new("ADVENTURE_CLEAR_COUNT");

    /// <summary>The player may take part now.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>Gives the player what is in the stage's chest.</summary>
    protected abstract void GetReward();

    /// <summary>An adventure that has periods begins a new one here, once it's time.</summary>
    public virtual void CheckDate() { }

    // ---- How far the player is ----

    public static IReadOnlyList<StageData> Stages => Instance.StageTable;

    /// <summary>-1 until he enters the adventure, and behind the last stage when he has opened all chests.</summary>
    public static int StageIndex => Instance.KeptStage.Value;

    /// <summary>Levels cleared in a row.</summary>
    public static int ClearCount => Instance.KeptClears.Value;

    public static int PrevStageIndex => shown.Value.Stage;
    public static int PrevClearCount => shown.Value.Clears;

    public static StageData Stage => Stages[StageIndex];
    public static int LevelCount => Stage.levelCount;
    public static IReadOnlyList<RewardInfo> RewardDatas => Stage.rewards;

    public static bool IsPlayed => StageIndex != -1;
    public static bool IsComplete => StageIndex >= Stages.Count;

    public static bool IsShow() => Instance.IsOpen && !IsComplete;

    /// <summary>The chest is reached, but not opened.</summary>
    public static bool IsClearStage => IsPlayed && !IsComplete && ClearCount == LevelCount;

    /// <summary>The next level is the last one before the chest.</summary>
    public static bool IsLastLevel => IsPlayed && !IsComplete && ClearCount + 1 == LevelCount;

    // ---- What the board has still to show ----

    /// <summary>A stage that the player hasn't seen yet.</summary>
    public static bool CheckOpening() => PrevStageIndex != StageIndex;
    public static bool IsClearLevel() => PrevClearCount < ClearCount;
    public static bool IsResetStage() => ClearCount < PrevClearCount;

    public static void UpdateStageIndex() => shown.Value.Stage = StageIndex;
    public static void UpdateClearCount() => shown.Value.Clears = ClearCount;

    // ---- What he does ----

    /// <summary>The player comes anew: of what he has done before, the board has nothing to show.</summary>
    public static void Init()
    {
        Instance.CheckDate();
        Acknowledge();
    }

    /// <summary>As if he had never entered it.</summary>
    public static void Reset()
    {
        Stand(-1, 0);
        Acknowledge();
    }

    protected static void Stand(int stage, int clears) => Preferences.Together(() =>
    {
        _ = shown.Value;
        (Instance.KeptStage.Value, Instance.KeptClears.Value) = (stage, clears);
    });

    /// <summary>The board has shown all progress so far.</summary>
    public static void Acknowledge() => shown.Value = (StageIndex, ClearCount);

    public static void EnterEvent()
    {
        if (!IsPlayed) Stand(0, 0);
    }

    /// <summary>Once for each time that a level is played.</summary>
    public static void SetResult(bool isClear)
    {
        UpdateClearCount();
        Stand(StageIndex, isClear ? ClearCount + 1 : 0);
    }

    /// <summary>On to the next stage.</summary>
    public static void ClearStage()
    {
        UpdateStageIndex();
        Stand(StageIndex + 1, 0);
        UpdateClearCount();
    }

    /// <summary>False where no chest is reached.</summary>
    public static bool OpenChest()
    {
        if (!IsClearStage) return false;
        Preferences.Together(static () =>
        {
            Instance.GetReward();
            ClearStage();
        });
        return true;
    }
}
