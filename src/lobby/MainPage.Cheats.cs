namespace Zephra;

/// What only developers can do.
public partial class MainPage
{
    void AddCheats()
    {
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
            ("Reset Tutorial Record", ResetTutorialRecord));
    }

    void RemoveCheats()
    {
        CheatPadManager.RemoveCheatPadView(nameof(MainPage));
        CheatPadManager.RemoveCheatButtons(this);
    }

    static void Give(string item, int count = 1) => Goods.Grant(item, count, "cheat", "cheat");

    static void ResetTutorialRecord() => ExtremeLevelManager.DidShowRewardTutorial = ReadyBoosterManager.DidShowReadyBoosterTutorial =
        GoldenCupManager.DidShowTutorial = TutorialHandler.DidShowBoosterTutorial1 = TutorialHandler.DidShowBoosterTutorial2 = false;
}
