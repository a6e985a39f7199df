namespace Zephra;

/// Advertisements that players watch for a reward.
public sealed class Video(AdUnit unit)
{
    /// Only COMPLETE_SHOW earns the reward.
    public enum Result { COMPLETE_SHOW, USER_CANCELED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, LOAD_TIMEOUT }

    public bool IsLoaded => unit.IsLoaded;

    public string Adapter => unit.Adapter;

    /// The zone says what for.
    public async Task<Result> Show(string zone) => await unit.Show(zone) switch
    {
        AdEnd.Rewarded => Result.COMPLETE_SHOW,
        AdEnd.NotLoaded or AdEnd.Failed => Result.SHOW_FAILED,
        _ => Result.USER_CANCELED,
    };
}
