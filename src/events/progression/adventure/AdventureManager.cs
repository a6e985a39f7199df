namespace Zephra;

/// <summary>
/// The base of adventures. An adventure has stages. The player wins a stage's chest by clearing all its levels in one go; a lost level
/// begins the stage again. Each adventure names its stages, says when it's open, and where the player's progress is saved:
/// <code>public sealed class CustomAdventureManager : AdventureManager&lt;CustomAdventureManager></code>
/// </summary>
public abstract class AdventureManager<T> : Singleton<T> where T : AdventureManager<T>, new()
{
    /// <summary>The progress that the board has already shown. At first it's all progress in the player's save.</summary>
    static readonly PerPlayer<(int Stage, int Clears)> shown = new(() => (StageIndex, ClearCount));

    // ---- What each adventure defines ----

    protected abstract IReadOnlyList<StageData> StageTable { get; }
    protected virtual Kept<int> KeptStage { get; } = new("ADVENTURE_STAGE_INDEX", -1);
    protected virtual Kept<int> KeptClears { get; } = new("ADVENTURE_CLEAR_COUNT");

    /// <summary>Whether the player may take part now.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>Gives the player what is in the stage's chest.</summary>
    protected abstract void GetReward();

    /// <summary>Begins a new period if it's time for it. An adventure without periods does nothing.</summary>
    public virtual void CheckDate() { }

    // ---- The player's progress ----

    public static IReadOnlyList<StageData> Stages => Instance.StageTable;

    /// <summary>
    /// The index of the player's stage. -1 until the player enters the adventure; the number of stages once all chests have been opened.
    /// </summary>
    public static int StageIndex => Instance.KeptStage.Value;

    /// <summary>The number of levels in the stage that the player has cleared in a row.</summary>
    public static int ClearCount => Instance.KeptClears.Value;

    public static int PrevStageIndex => shown.Value.Stage;
    public static int PrevClearCount => shown.Value.Clears;

    public static StageData Stage => Stages[StageIndex];
    public static int LevelCount => Stage.levelCount;
    public static IReadOnlyList<RewardInfo> RewardDatas => Stage.rewards;

    public static bool IsPlayed => StageIndex != -1;
    public static bool IsComplete => StageIndex >= Stages.Count;

    public static bool IsShow() => Instance.IsOpen && !IsComplete;

    /// <summary>Whether the player has reached the stage's chest but hasn't opened it.</summary>
    public static bool IsClearStage => IsPlayed && !IsComplete && ClearCount == LevelCount;

    // ---- Progress that the page hasn't shown yet ----

    /// <summary>Whether the board hasn't shown this stage to the player yet.</summary>
    public static bool CheckOpening() => PrevStageIndex != StageIndex;
    public static bool IsClearLevel() => PrevClearCount < ClearCount;
    public static bool IsResetStage() => ClearCount < PrevClearCount;

    public static void UpdateStageIndex() => shown.Value.Stage = StageIndex;
    public static void UpdateClearCount() => shown.Value.Clears = ClearCount;

    // ---- What the player does ----

    /// <summary>Begins a new period if it's time for it, and marks all progress so far as shown.</summary>
    public static void Init()
    {
        Instance.CheckDate();
        Acknowledge();
    }

    /// <summary>Resets the adventure, as if the player had never entered it.</summary>
    public static void Reset()
    {
        SetProgress(-1, 0);
        Acknowledge();
    }

    protected static void SetProgress(int stage, int clears) => Preferences.Together(() =>
    {
        _ = shown.Value; // the first read stores the progress, so it must come before the change
        (Instance.KeptStage.Value, Instance.KeptClears.Value) = (stage, clears);
    });

    /// <summary>Marks all progress so far as shown.</summary>
    public static void Acknowledge() => shown.Value = (StageIndex, ClearCount);

    public static void EnterEvent()
    {
        if (!IsPlayed) SetProgress(0, 0);
    }

    /// <summary>Records the result of a level. Called once for each play: after a clear, or when the player gives up.</summary>
    public static void SetResult(bool isClear)
    {
        if (IsClearStage) return; // the chest was reached at another computer meanwhile
        UpdateClearCount();
        SetProgress(StageIndex, isClear ? ClearCount + 1 : 0);
    }

    /// <summary>Goes on to the next stage.</summary>
    public static void ClearStage()
    {
        UpdateStageIndex();
        SetProgress(StageIndex + 1, 0);
        UpdateClearCount();
    }

    /// <summary>
    /// Gives the player what is in the chest, and goes on to the next stage. Returns false if the player hasn't reached a chest.
    /// </summary>
    public static bool OpenChest()
    {
        if (!IsClearStage) return false;
        Preferences.Together(() =>
        {
            Instance.GetReward();
            ClearStage();
        });
        return true;
    }
}
