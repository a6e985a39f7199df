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

    /// <summary>Called before any other code asks what was agreed to.</summary>
    public static void Init()
    {
        string publisher = PlatformContext.ConfigurationTable.pubid, before = known.Value;
        if (before == publisher) return;
        if (before != "" || publisher.Equals(FirstSuccessor, StringComparison.OrdinalIgnoreCase))
        {
            Debugger.Info("PublisherTransfer.DeleteConsent");
            Platform.IsTOSAgreed = Platform.IsTargetingAdsAgreed = false;
        }
        known.Value = publisher;
    }
}
