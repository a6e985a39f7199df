namespace Zephra;

/// <summary>Everything that the studio can send to a player: items, packages of the shop, and special gifts such as a level.</summary>
public static class Presents
{
    /// <summary>The largest count that is accepted. A larger one is a mistake or an attack.</summary>
    const int MaxCount = 100_000;

    const string PackageEnding = "_pkg";

    /// <summary>The picture of coins, and of gifts that have none of their own.</summary>
    const string UsualPicture = "img_coin_shop_1180";

    /// <summary>
    /// Gifts that aren't in the catalogue. The function returns an action that grants the gift, or null if that isn't possible.
    /// </summary>
    static readonly Dictionary<string, (string Name, string Picture, Func<int, string, Action?> Find)> special = new()
    {
        ["levelcontrol"] = ("On to level {0}", "img_load",
            (level, _) => () => OpenLevels(level)),
        ["piggybank_reset"] = ("A full piggy bank", "img_coin_shop_1180", (_, tag) => () => EmptyPiggyBank(tag)),
        ["premiumpassbundle"] = ("Premium pass, season {0}", "img_premiumpass_l", (season, _) => PremiumPassManager.Gift(season)),
        ["starleague_reset"] = ("A new star league", "img_load", (_, _) => FirebaseRanking.ResetRankingIndex),
    };

    /// <summary>Gifts without a count.</summary>
    static readonly string[] countless = ["piggybank_reset", "starleague_reset"];

    /// <summary>The pictures that packages have in the lobby.</summary>
    static readonly Dictionary<string, string> packagePictures = new()
    {
        [StarterKitManager.Kit] = "icon_starterkit", ["megasale"] = "icon_megasale", ["newweekendsale"] = "icon_weekendsale",
    };

    /// <summary>Returns the picture and the text for a gift.</summary>
    public static (string Picture, Phrase Text) Describe(string item, string amount)
    {
        if (special.TryGetValue(item, out var present)) return (present.Picture, new(present.Name, amount));
        var known = CoffreyInstance.GetInventoryItemByID(item);
        string name = known?.name ?? CoffreyInstance.GetShopItemByID(ShopItemOf(item))?.name ?? item;
        string picture = known?.picture ?? packagePictures.GetValueOrDefault(ShopItemOf(item), UsualPicture);
        return (item == "coin" ? UsualPicture : picture, new("{0} x{1}", new Phrase(name), amount));
    }

    /// <summary>Returns the id of a shop package that is sent like an item, without the ending that marks it.</summary>
    static string ShopItemOf(string item) => item.EndsWith(PackageEnding) ? item[..^PackageEnding.Length] : item;

    /// <summary>
    /// Returns an action that grants a gift, or null if that isn't possible. If the source is "shop", the gift is a package of the shop.
    /// Otherwise the source is "inventory" or empty. The tag names the sender in the logs.
    /// </summary>
    public static Action? Find(string source, string item, string amount, string tag)
    {
        if (countless.Contains(item)) amount = "1";
        if (!int.TryParse(amount, out int count) || count is < 1 or > MaxCount) return null;
        if (source == "shop") return Package(item, count, tag);
        if (source is not ("" or "inventory")) return null;
        if (special.TryGetValue(item, out var known)) return known.Find(count, tag);
        if (item.EndsWith(PackageEnding)) return Package(ShopItemOf(item), count, tag);
        return CoffreyInstance.GetInventoryItemByID(item) == null ? null : () => Give([(item, count)], tag);
    }

    static Action? Package(string shopItem, int count, string tag)
    {
        if (CoffreyInstance.GetShopItemByID(shopItem) is not { rewards: { Length: > 0 } rewards })
        {
            Debugger.Warning($"wrong itemId (shop item) : {shopItem}");
            return null;
        }
        (string Id, long Count)[] goods = [.. rewards.Select(reward =>
            (reward.itemId, reward.count == InventoryItem.Infinite ? reward.count : (long)reward.count * count))];
        if (goods.Any(good => good.Count is > MaxCount and not InventoryItem.Infinite)) return null;
        return () => Give([.. goods.Select(good => (good.Id, (int)good.Count))], tag);
    }

    static void Give((string Id, int Count)[] goods, string tag)
    {
        Goods.Grant(goods, "", tag);
        if (goods.Any(good => good.Id == "coin") && !Wallet.Owns("coin", 100))
            AnalyticsHelper.LogEvent("UNDER_100_COINS", Root.Data.gameData.LevelNumber);
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop();
        if (Wallet.Owns("allballskin")) Root.Data.starQuest.UnlockAll();
    }

    /// <summary>
    /// Returns an action that puts the player at exactly this level, wherever they were, to repair lost or wrong progress. Null if there's
    /// no such level. The number after the last level means that all are cleared.
    /// </summary>
    public static Action? FindLevel(int number) => number < 1 || number > Root.Data.pack.levelRecords.Count + 1 ? null : () =>
    {
        var (player, pack) = (Root.Data.gameData, Root.Data.pack);
        pack.SetStars(null);
        player.record.currentLevelIndex = 0;
        player.record.coinAddBlockIndex = [];
        player.SaveContext();
        OpenLevels(number);
    };

    /// <summary>
    /// Puts the player at this level unless they have got further. Earlier levels count as cleared with all stars. A number beyond the last
    /// level means that all levels are cleared.
    /// </summary>
    static void OpenLevels(int number)
    {
        Root.Data.pack.ClearFirst(number - 1);
        Root.Data.gameData.MoveOn(Math.Min(number - 1, Root.Data.pack.levelRecords.Count));
    }

    /// <summary>Empties the piggy bank, and grants as many rubies as a full one has.</summary>
    static void EmptyPiggyBank(string tag)
    {
        Preferences.Together(() =>
        {
            PiggyBankManager.SetCoin(0);
            Goods.Grant("coin", PiggyBankManager.MaxCoin, "", tag);
        });
    }
}
