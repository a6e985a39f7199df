/*
 * Builds gallery entries for pop-ups about data sync, the choice between two saves, names, account
 * deletion and gifts. An entry pairs a name with a way to open its pop-up, so listing the entries
 * opens nothing; state changes only when an entry is built on a stage. The helpers first write the
 * state for the pop-up (cleared levels, wallet, kept name, sign-in), then open it, then tap, type
 * or let time pass. That state lies in static objects and not in the stage.
 */
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra;

/// <summary>Gallery screens of the player's account, name and gifts.</summary>
static class AccountScreens
{
    /// <summary>
    /// The order matters, because the short inbox shows presents[..3], which is the first three.
    /// The fourth strains the layout with markup, a long text and a count of five digits.
    /// </summary>
    static readonly ItemInfo[] presents =
    [
        new("1", "inventory", "coin", "Rubies", 500), new("2", "inventory", "thunder", "Thunder", 3),
        new("3", "shop", "newstarterkit", "Starter kit", 1),
        new("4", "inventory", "hammer", "<b>Hammer</b>, and a long story about it", 10_000), new("5", "inventory", "laser", "Laser", 1),
    ];

    public static readonly GalleryScreen[] All =
    [
        GalleryScreen.Popup("sync", DatasyncPopup.Open),
        GalleryScreen.Popup("sync-browser", DatasyncPopup.OpenWaiting),
        Player("sync-done", () => DatasyncSignResultPopup.Open(isIn: true)),
        GalleryScreen.Popup("sync-failed", () => DatasyncSignErrorPopup.Open(Network.FACEBOOK)),
        SignedIn("sync-signout", DatasyncSignOutPopup.Open),
        GalleryScreen.Popup("syncchoice", Choose),
        GalleryScreen.Popup("syncchoice-alike", () => DatasyncSelectDataPopup.Open(
            Game(121, 357, 2485, Clock.UtcNow), Game(121, 357, 2485, Clock.UtcNow.AddDays(-1), thunders: 5))),
        new("syncchoice-sure", stage =>
        {
            Gallery.Popup(stage, Choose);
            stage.Tap("btnServer");
            stage.Seconds(1);
        }),
        Name("name"),
        Name("name-refused", "Turd"),
        Name("name-sure", "SkyMarisol", "SkyMarisol"),
        GalleryScreen.Popup("name-first", () => NameInputPopup.Open("Yu")),
        new("name-first-refused", stage =>
        {
            Gallery.Popup(stage, () => NameInputPopup.Open("Turd"));
            stage.Tap("btnContinue");
            stage.Frames(2);
        }),
        new("name-first-letters", stage =>
        {
            Gallery.Popup(stage, () => NameInputPopup.Open());
            stage.Type("結衣");
            stage.Frames(2);
        }),
        GalleryScreen.Popup("name-team", () => InputNamePopup.Open("Turd")),
        GalleryScreen.Popup("session", SessionExpiredHelper.Show),
        GalleryScreen.Popup("account-lost", LostAccount.Tell),
        Player("deleteaccount", AccountDeletionPopup.Open, "dataNotice"),
        new("deleteaccount-word", stage =>
        {
            Gallery.Popup(stage, AccountDeletionPopup.Open);
            // The word is typed only after both notices and then the agree button have been
            // tapped, in this order.
            foreach (string part in (string[])["dataNotice", "subscribeNotice", "btnAgree"]) stage.Tap(part);
            stage.Type("DELETE");
            stage.Seconds(1);
        }),
        GalleryScreen.Popup("deleteaccount-done", AccountDeletionHelper.ShowCompleteAndQuitPopup),
        GalleryScreen.Popup("deleteaccount-elsewhere", AccountRemover.ShowAccountDeletedAlert),
        GalleryScreen.Popup("deleteaccount-failed", AccountDeletionHelper.ShowFailPopup),
        GalleryScreen.Popup("gift-inbox", () => ReceiveItemsPopup.Open(presents[..3])),
        GalleryScreen.Popup("gift-inbox-many", () => ReceiveItemsPopup.Open(presents)),
    ];

    /// <summary>
    /// Neither save is better in every way: the first is newer and has 1250 coins against 340,
    /// while the second is 23 days older but at level 112 against 24.
    /// </summary>
    static Task<ResolveDataConflictResult> Choose() => DatasyncSelectDataPopup.Open(
        Game(24, 61, 1250, Clock.UtcNow), Game(112, 298, 340, Clock.UtcNow.AddDays(-23)));

    /// <summary>
    /// Levels are passed counting from one and stored counting from zero. Game(24, 61, 1250, ...)
    /// stores the index 23, a single star count of 61 and the wallet text ["coin", 1250, "thunder",
    /// 0].
    /// </summary>
    static SavedGame Game(int level, int stars, int coins, DateTime lastPlayed, int thunders = 0) =>
        new(new Dictionary<string, BaseUserData>
    {
        ["gamedata"] = new UserGameData { lastLevelIndex = level - 1, starCounts = [stars] },
        ["walletdata"] = new UserWalletData($"""["coin", {coins}, "thunder", {thunders}]"""),
    }, lastPlayed);

    /// <summary>Sets up a player at level 24.</summary>
    public static void BePlayer()
    {
        foreach (var (i, level) in Root.Data.pack.levelRecords.Take(23).Index())
        {
            level.record.isClear = true;
            // The product is taken before the remainder, so i = 0, 1, 2 give 1, 3, 2 stars, and
            // then the pattern repeats. The result stays between 1 and 3.
            level.record.starCount = 1 + i * 5 % 3;
        }
        // The index counts from zero, so 23 is level 24, the first one after the 23 levels cleared
        // above.
        Root.Data.gameData.record.currentLevelIndex = 23;
        Wallet.LoadFromJson("""["coin", 1250]""");
        Server.Fake(_ => null);
    }

    static GalleryScreen Player(string name, Func<Task> open, string? tap = null) => new(name, stage =>
    {
        BePlayer();
        Gallery.Popup(stage, open);
        if (tap != null) stage.Tap(tap);
        stage.Seconds(0.5);
    });

    static GalleryScreen SignedIn(string name, Func<Task> open) => new(name, stage =>
    {
        // The sign-in type and the credentials are both written before the pop-up opens, so that
        // it finds a player who is signed in.
        KaironHelper.loggedInType.Value = Network.FACEBOOK;
        Credentials.Write("FB_LB_INFO",
            new { token = "", userId = "marisol", displayName = "Marisol Vega", email = "marisol@example.com" });
        Gallery.Popup(stage, open);
    });

    /// <summary>Types names into the popup, one after the other, and confirms each.</summary>
    static GalleryScreen Name(string name, params string[] typed) => new(name, stage =>
    {
        UserNickNameManager.keptName.Value = "Marisol7";
        Gallery.Popup(stage, ChangeNamePopup.Open);
        // Without names the loop does nothing, and the screen shows the pop-up as it opens.
        // "name-sure" passes the same name twice, so the second round confirms it again.
        foreach (string text in typed)
        {
            stage.Type(text);
            stage.Tap("btnContinue");
        }
        stage.Seconds(1);
    });
}
