namespace Zephra;

/// Players agreed to the terms of one publisher. When another one takes the game over, they're asked again.
public static class PublisherTransfer
{
    const string PublisherKey = "publishertransfer_before_publisher_key";

    /// Took the game over before publishers were remembered: whoever has none on record agreed to somebody else's terms.
    const string FirstSuccessor = "vornel";

    /// Before anybody asks what was agreed to.
    public static void Init()
    {
        string publisher = PlatformContext.ConfigurationTable.pubid, before = Preferences.GetText(PublisherKey);
        if (before == publisher) return;
        if (before != "" || publisher.Equals(FirstSuccessor, StringComparison.OrdinalIgnoreCase))
        {
            Debugger.Info("PublisherTransfer.DeleteConsent");
            Platform.IsTOSAgreed = Platform.IsTargetingAdsAgreed = false;
        }
        PrefsHelper.SetText(PublisherKey, publisher);
    }
}
