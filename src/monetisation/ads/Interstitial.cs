namespace Zephra;

/// Whatever can show an advertisement between two parts of the game. It covers the game until it ends.
public abstract class Interstitial
{
    public enum Result { CLICKED, CLOSED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, NOT_LOADED }

    public abstract bool IsLoaded { get; }

    /// The zone says where.
    public abstract Task<Result> Show(string zone);
}
