/*
 * Puts the lobby's developer tools on the cheat pad for as long as the page is in use. OnWillEnter
 * calls AddCheats and OnDidLeave calls RemoveCheats, so the two have to stay a pair. The button
 * actions run only when invoked, and change the game's managers directly or through Give.
 */
namespace Zephra;

/// <summary>For developers: gives rubies and boosters, and changes the state of the lobby's features.</summary>
public partial class MainPage
{
    /// <summary>
    /// A level's index is one less than its number, so the button for extreme level 100 sets 99.
    /// </summary>
    void AddCheats()
    {
        // Passes the Build method itself, not a finished view. The last argument is the key that
        // RemoveCheats needs.
        CheatPadManager.AddCheatPadView("Lobby", LobbyView.Build, nameof(MainPage));
        CheatPadManager.AddCheatButtons(this,
            ("Add Ruby 10000", () => Give("coin", 10000)),
            ("Add BubbleBall ReadyBooster", () => Give("bubbleball")),
            ("Add FlameBall ReadyBooster", () => Give("flameball")),
            ("Add TrioBall ReadyBooster", () => Give("trioball")),
            ("Add Ghost ReadyBooster", () => Give("removeghost")),
            ("Piggy Bank - Set Coin 0", () => PiggyBankManager.SetCoin(0)),
            ("Piggy Bank - Set 500", () => PiggyBankManager.SetCoin(500)),
            ("Piggy Bank - Set Full", () => PiggyBankManager.SetCoin(PiggyBankManager.MaxCoin)),
            ("Open PremiumPassPopup", () => PremiumPassPopup.Open(PremiumPassPopupState.ProgressCheck).Forget()),
            ("Open PremiumPassPopup : Purchase", () => PremiumPassPopup.Open(PremiumPassPopupState.Purchase).Forget()),
            ("Open PremiumPassPopup : Tutorial", () => PremiumPassPopup.Open(PremiumPassPopupState.Tutorial).Forget()),
            ("Complete Daily Mission", MissionPopup.Complete),
            ("Refresh Daily Mission", MissionPopup.ResetDailyMission),
            ("Delete Event Offer Purchase History", EventManager.ForgetEventOffer),
            ("Set Extreme Level 100", () => ExtremeLevelManager.CurrentExtremeLevelIndex = 99),
            ("Reset Tutorial Record", ResetTutorialRecord));
    }

    void RemoveCheats()
    {
        // Both keys must match those in AddCheats: the class name for the view, this page for the
        // buttons.
        CheatPadManager.RemoveCheatPadView(nameof(MainPage));
        CheatPadManager.RemoveCheatButtons(this);
    }

    /// <summary>
    /// Without a count, as for the boosters, one item is granted.
    /// </summary>
    static void Give(string item, int count = 1) => Goods.Grant(item, count, "cheat", "cheat");

    /// <summary>
    /// The assignments run from right to left, so each flag gets the false at the end.
    /// </summary>
    static void ResetTutorialRecord() => ExtremeLevelManager.DidShowRewardTutorial = ReadyBoosterManager.DidShowReadyBoosterTutorial =
        GoldenCupManager.DidShowTutorial = PremiumPassManager.DidShowTutorial =
            TutorialHandler.DidShowBoosterTutorial1 = TutorialHandler.DidShowBoosterTutorial2 = false;
}
