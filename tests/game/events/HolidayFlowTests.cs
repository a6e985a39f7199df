/*
 * Plays the summer event through its pages and popups, from a level to its result or reward and
 * back to the lobby. The constructor puts the clock into the event and updates EventManager. Enter
 * then prepares the records and opens the event's page, and only from there can Play start a
 * level. All tests share the flow and the event's records within their own run.
 */
namespace Zephra.Game.Tests;

public sealed class HolidayFlowTests
{
    readonly GameFlow flow = new(cleared: 60);
    readonly EventInfo summer = EventManager.GetEvent(EVENT_TYPE.SUMMER)!;

    public HolidayFlowTests()
    {
        SetTime("2027-08-20 12:00:00");
        EventManager.Update(); // as the lobby does when the player comes
    }

    /// <summary>Opens the event's page, with this number of levels cleared and their rewards fetched.</summary>
    void Enter(int cleared)
    {
        for (int i = 0; i < cleared; i++)
        {
            summer.Levels.levelRecords[i].record.isClear = true;
            summer.Levels.levelRecords[i].SaveContext();
            // Fetches a reward as soon as its last level is cleared. With five levels to a reward,
            // i = 4 gives reward 0 and i = 9 gives reward 1.
            if ((i + 1) % EventManager.LevelsToReward == 0) EventManager.GetReward(summer, i / EventManager.LevelsToReward);
        }
        PageManager.Change(nameof(EventLevelPage), GAME_MODE.NORMAL);
        flow.AwaitPage(nameof(EventLevelPage));
    }

    /// <summary>
    /// Levels count from 1 in the scene's names but from 0 in the flow, hence the subtraction.
    /// </summary>
    void Play(int level)
    {
        World.Find($"level {level}")!.Find("btnLevel")!.Get<Button>()!.Tapped!.Invoke(null!);
        flow.Begin(level - 1);
        flow.End(isClear: true);
    }

    [Fact]
    public void Every_fifth_level_brings_its_reward_once_however_the_player_leaves()
    {
        Enter(cleared: 4);
        int coins = Wallet.GetItemCount("coin");
        Play(5);
        flow.Stage.Until(() => GameFlow.Popup == nameof(EventRewardPopup));

        // The player leaves before taking the reward, and finds it in the lobby.
        flow.Restart(() => Clock.MoveWall(new DateTime(2027, 9, 1) - Clock.Now));
        flow.Await(nameof(EventRewardPopup));
        // Neither clearing the level nor restarting pays; only the tap on btnClaim does.
        Assert.Equal(coins, Wallet.GetItemCount("coin"));
        flow.Stage.Until(() => World.Find("btnClaim")!.IsLive);
        flow.Tap("btnClaim");
        flow.Await(nameof(EventAlarmPopup));
        Assert.Equal(coins + 100, Wallet.GetItemCount("coin"));
        Assert.False(EventManager.GetReward(summer, 0));
        flow.Tap("btnOk");
        flow.Await(null);
        // Another second shows that no further popup follows the last one.
        flow.Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
    }

    [Fact]
    public void Turning_away_from_a_result_leads_back_to_the_lobby()
    {
        Enter(cleared: 0);
        Play(1);
        flow.Await(nameof(EventResultPopup));
        flow.Stage.Press(Key.Escape);
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage));
    }

    [Fact]
    public void An_invitation_that_was_open_all_night_leads_to_no_other_event()
    {
        SetTime("2027-08-25 23:00:00");
        EventManager.Invite().Forget();
        flow.Await(nameof(EventAlarmPopup));
        // Midnight passes with the invitation open. Its button then only closes it, and the player
        // stays in the lobby.
        SetTime("2027-08-26 09:00:00");
        flow.Tap("btnPlay");
        flow.Await(null);
        flow.Stage.Seconds(1);
        Assert.Equal(nameof(MainPage), GameFlow.Page);
    }

    [Fact]
    public void The_last_level_completes_the_event()
    {
        Enter(cleared: 14);
        Play(15);
        flow.Stage.Until(() => GameFlow.Popup == nameof(EventRewardPopup) && World.Find("btnClaim")?.IsLive == true);
        flow.Tap("btnClaim");
        flow.Await(nameof(EventAlarmPopup));
        flow.Tap("btnOk");
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage));
        // By its date the event is still on, so its type is still SUMMER, but with all levels
        // cleared it is no longer active.
        Assert.False(EventManager.IsActivated());
        Assert.Equal(EVENT_TYPE.SUMMER, EventManager.GetEventType());
    }
}
