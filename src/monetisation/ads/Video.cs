namespace Zephra;

/// Whatever can show an advertisement that players watch for a reward. It covers the game until it ends.
public abstract class Video
{
    /// Only COMPLETE_SHOW earns the reward.
    public enum Result { COMPLETE_SHOW, USER_CANCELED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, LOAD_TIMEOUT }

    public abstract bool IsLoaded { get; }

    /// The zone says what for.
    public abstract Task<Result> Show(string zone);
}
