namespace Zephra;

/// An advertisement that players watch for a reward: whatever can show one.
public abstract class Video
{
    /// Only COMPLETE_SHOW earns the reward.
    public enum Result { COMPLETE_SHOW, USER_CANCELED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, LOAD_TIMEOUT }

    public abstract bool IsLoaded { get; }

    /// The zone says what for.
    public abstract void Show(string zone, Action<Result> onClosed);
}
