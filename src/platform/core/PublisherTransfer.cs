namespace Zephra;

/// <summary>
/// Deletes the player's consents when another publisher takes over the game, as they concern the terms of the former one. The player is
/// then asked again.
/// </summary>
public static class PublisherTransfer
{
    /// <summary>
    /// The first publisher that took over the game. If no publisher is stored yet, any stored consents were given to its predecessor.
    /// </summary>
    const string FirstSuccessor = "vornel";

    public enum PublisherTransferState { NotInitialized, NotInitializedVornel, PublisherMatched, PublisherNotMatched }

    internal static readonly Kept<string> known = new("publishertransfer_before_publisher_key", "") { StaysHere = true };

    public static PublisherTransferState GetTransferState(out string currentPublisher)
    {
        currentPublisher = PlatformContext.ConfigurationTable.pubid;
        if (!string.IsNullOrWhiteSpace(known.Value))
            return known.Value == currentPublisher ? PublisherTransferState.PublisherMatched : PublisherTransferState.PublisherNotMatched;
        return currentPublisher.Equals(FirstSuccessor, StringComparison.OrdinalIgnoreCase)
            ? PublisherTransferState.NotInitializedVornel : PublisherTransferState.NotInitialized;
    }

    /// <summary>Must be called before any other code looks at the player's consents.</summary>
    public static void Init()
    {
        var state = GetTransferState(out string publisher);
        if (state == PublisherTransferState.PublisherMatched) return;
        if (state != PublisherTransferState.NotInitialized) DeleteConsent();
        known.Value = publisher;
    }

    public static void DeleteConsent()
    {
        Debugger.Info("PublisherTransfer.DeleteConsent");
        foreach (string key in Platform.earlierTerms) Preferences.Delete(key);
        Platform.IsTOSAgreed = Platform.IsTargetingAdsAgreed = false;
    }
}
