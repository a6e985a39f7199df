namespace Zephra.Game.Tests;

public sealed class EveningTests
{
    /// <summary>
    /// An evening from the first start on. The player clears a level, loses one and plays on, leaves one, and closes the program during
    /// another.
    /// </summary>
    [Fact]
    public void A_player_finds_the_way_through_the_whole_game()
    {
        var flow = new GameFlow();
        flow.Enter(0);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Tap("btnPlay");

        flow.Begin(1);
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        flow.Stage.Seconds(0.5);
        flow.Tap("btnPlayOnCoin");
        flow.Await(null);
        flow.Stage.Until(() => GameFlow.Game.State == GameManager.STATE.CAN_INPUT);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Tap("btnPlay");

        flow.Begin(2);
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        flow.Tap("btnHome");
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        AwaitLobby();

        flow.Tap("btnPlay");
        flow.Begin(2);
        flow.Restart();
        AwaitLobby();

        void AwaitLobby()
        {
            flow.AwaitPage(nameof(MainPage));
            Assert.Equal("LEVEL-3", GameFlow.NextLevel);
        }
    }
}
