namespace Zephra;

/// <summary>Ads that players watch for a reward.</summary>
public sealed class Video(AdUnit unit)
{
    /// <summary>The results of showing a video. Only COMPLETE_SHOW earns the reward.</summary>
    public enum Result { COMPLETE_SHOW, USER_CANCELED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, LOAD_TIMEOUT }

    public bool IsLoaded => unit.IsLoaded;

    public AdUnit Unit => unit;

    /// <summary>Shows a video. The zone names its purpose.</summary>
    public async Task<Result> Show(string zone) => await unit.Show(zone) switch
    {
        AdEnd.Rewarded => Result.COMPLETE_SHOW,
        AdEnd.LoadedLate => Result.LOAD_TIMEOUT,
        AdEnd.NotLoaded or AdEnd.Failed => Result.SHOW_FAILED,
        _ => Result.USER_CANCELED,
    };
}
