namespace Zephra;

/// <summary>
/// Decides when the mega sale is on: for a day, for players who haven't bought anything for a while. The day begins with the first call of
/// CanShow after the sale is due.
/// </summary>
public static class MegaSaleManager
{
    /// <summary>The only level at which the popup opens by itself.</summary>
    const int LevelToExpose = 25;

    static readonly TimeSpan length = TimeSpan.FromDays(1), pause = TimeSpan.FromDays(7), peaceForNewcomers = TimeSpan.FromDays(1);
    static readonly Kept<DateTime> openTime = new("MegaSaleOpenTime");
    internal static readonly Kept<bool> isBought = new("IsMegaSalePurchase");

    public static DateTime megaSaleOpenTime { get => openTime.Value; set => openTime.Value = value; }
    public static DateTime megaSaleEndTime => megaSaleOpenTime + length;

    public static bool IsMegaBundlePurchase { get => isBought.Value; set => isBought.Value = value; }

    /// <summary>
    /// Whether the sale is on now. If a sale is due, this call begins it. Once the player has bought it, it never comes again.
    /// </summary>
    public static bool CanShow()
    {
        if (IsMegaBundlePurchase) return false;
        DateTime now = ServerTimeManager.Now, opened = megaSaleOpenTime;
        if (opened != default && now < megaSaleEndTime) return true;
        bool isFirst = opened == default && App.Version == Profile.InstallVersion;
        if (isFirst ? !IsDueFirst(now) : !IsDueAgain(now, opened)) return false;
        megaSaleOpenTime = now;
        return true;
    }

    /// <summary>Whether another sale is due: some days after the last purchase or, if there was none, after the last sale.</summary>
    static bool IsDueAgain(DateTime now, DateTime opened)
    {
        var since = PurchaseManager.GetLastPurchaseDate();
        if (since == default && opened != default) since = megaSaleEndTime;
        return now - since >= pause;
    }

    /// <summary>
    /// Whether the first sale is due: a day after the installation, unless the player has bought something within that day.
    /// </summary>
    static bool IsDueFirst(DateTime now)
    {
        DateTime installed = Profile.InstallTime, bought = PurchaseManager.GetLastPurchaseDate();
        if (!ServerTimeManager.IsCredible(installed)) return true;
        return now >= installed + peaceForNewcomers && !(bought > installed && bought < installed + peaceForNewcomers);
    }

    public static bool CanShowPopup() => CanShow() && Root.Data.gameData.LevelNumber == LevelToExpose;

    public static TimeSpan GetRemainTime() => megaSaleEndTime - ServerTimeManager.Now;

    public static void SetBuy() => IsMegaBundlePurchase = true;
}
