namespace Zephra;

/// <summary>Players agreed to the terms of one publisher. When another one takes the game over, they're asked again.</summary>
public static class PublisherTransfer
{
    internal static readonly Kept<string> known = new("publishertransfer_before_publisher_key", "") { StaysHere = true };

    /// <summary>
    /// This publisher took the game over before publishers were remembered: a player with none on record agreed to the terms of the one
    /// before.
    /// </summary>
    const string FirstSuccessor = "vornel";

    public enum PublisherTransferState { NotInitialized, NotInitializedVornel, PublisherMatched, PublisherNotMatched }

    public static PublisherTransferState GetTransferState(out string currentPublisher)
    {
        currentPublisher = PlatformContext.ConfigurationTable.pubid;
        if (!string.IsNullOrWhiteSpace(known.Value))
            return known.Value == currentPublisher ? PublisherTransferState.PublisherMatched : PublisherTransferState.PublisherNotMatched;
        return currentPublisher.Equals(FirstSuccessor, StringComparison.OrdinalIgnoreCase)
            ? PublisherTransferState.NotInitializedVornel : PublisherTransferState.NotInitialized;
    }

    /// <summary>Called before any other code asks what was agreed to.</summary>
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
