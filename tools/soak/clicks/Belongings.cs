using QarthModule.Lumio;
using QarthPlatform.Trovan;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Everything that a click can cost a player.</summary>
sealed record Belongings(Dictionary<string, int> Goods, int Purchases, bool HadFreeRevival, bool HasChangedName, string? Team,
    bool IsSignedIn, string? Level)
{
    public static Belongings Now => new(SoakPlayer.Wealth, PurchaseManager.GetBuyCount(), RevivalPopup.hadFree.Value,
        UserNickNameManager.HasEverChangedName, TeamDBController.Instance.MyData?.TeamId, KaironHelper.IsSocialLoggedIn, LevelInPlay);

    /// <summary>The level that the player is in and can still win.</summary>
    static string? LevelInPlay => PageManager.CurrentPage is PlayPage { IsOngoing: true } && GameManager.Instance.currentLevelData != null
        && !GameMode.Current.IsEndless ? $"{GameMode.Current.StagePath} {GameManager.Instance.currentLevelIndex + 1}" : null;

    /// <summary>
    /// Returns the names of everything that the player has lost since these belongings were recorded. A level that was won isn't lost.
    /// </summary>
    public IEnumerable<string> LostUntil(Belongings now)
    {
        if (now.Purchases > Purchases) yield return "money";
        foreach (var (id, count) in Goods)
            if (now.Goods[id] < count) yield return $"{count - now.Goods[id]} {id}";
        if (now.HadFreeRevival && !HadFreeRevival) yield return "the free revival";
        if (now.HasChangedName && !HasChangedName) yield return "the only change of name";
        if (!string.IsNullOrEmpty(Team) && string.IsNullOrEmpty(now.Team)) yield return "the team";
        if (IsSignedIn && !now.IsSignedIn) yield return "the account";
        if (Level != null && now.Level == null && !GameManager.Instance.IsWon) yield return Level;
    }
}
