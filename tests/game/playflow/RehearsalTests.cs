/*
 * Checks that trial games, started from the editor or by the solver, leave the player's progress,
 * medals and boosters alone. The constructor gives the player medals and a chosen booster, so that
 * a trial has something to spoil, and Try() goes through EditPage to a level that is ready for a
 * shot. Dispose() resets the user level and the medals, which are static and would otherwise reach
 * later tests.
 */
namespace Zephra.Game.Tests;

/// <summary>Levels that a developer plays as a test: they don't count.</summary>
public sealed class RehearsalTests : IDisposable
{
    readonly GameFlow flow = new(cleared: 70);

    public RehearsalTests()
    {
        Profile.SetUserLv(Profile.DeveloperBit);
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = MedalRushManager.CheckShowPopup = 3;
        ReadyBoosterManager.GetReadyBooster("flameball").IsUse = true; // the player's last choice of boosters
    }

    public void Dispose()
    {
        Profile.SetUserLv(Profile.UsualUserLv);
        MedalRushManager.MedalRushCount = 0;
    }

    /// <summary>
    /// Read anew at each call, and valid only once a level is loaded.
    /// </summary>
    static int LevelsBalls => GameFlow.Game.currentLevelData!.ballCount;

    void Try()
    {
        EditPage.Open();
        flow.AwaitPage(nameof(EditPage));
        flow.Tap("btnPlay");
        flow.AwaitPage(nameof(PlayPage));
        flow.Stage.Until(() => GameFlow.Game.MayShoot);
    }

    [Fact]
    public void A_trial_tells_the_editor_how_it_went_and_nobody_else()
    {
        Try();
        // The flameball chosen in the constructor must not add to the level's balls.
        Assert.Equal((LevelsBalls, false), (GameFlow.Game.BallList.Count, Root.Data.pack.levelRecords[70].record.isClear));
        flow.End(isClear: true);
        flow.AwaitPage(nameof(EditPage));
        Assert.StartsWith("Won in 0 volleys", World.Find<EditPage>()!.Owner.Find("note")!.All<Label>().Single().Text);
        Assert.Equal((3, true), (MedalRushManager.MedalRushCount, GameMode.Current.IsForReal));
    }

    [Fact]
    public void A_trial_begins_anew_without_asking()
    {
        Try();
        // Pretends that three volleys were shot, so that the restart has something to set back to
        // 0.
        GameFlow.Game.Play.turnCount = 3;
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        flow.Tap("btnRestart");
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        flow.Await(null);
        flow.Stage.Until(() => GameFlow.Game.MayShoot);
        Assert.Equal((nameof(PlayPage), 0, LevelsBalls), (GameFlow.Page, GameFlow.Game.Play.turnCount, GameFlow.Game.BallList.Count));
    }

    [Fact]
    public void Travelling_out_of_a_trial_ends_it()
    {
        Try();
        // Travel counts levels from one, Enter() and the records from zero: level 27 is index 26,
        // and clearing it moves the player on to index 27. This win counts, as the trial is over.
        Travel.ToLevel(27);
        flow.AwaitPage(nameof(MainPage));
        flow.Enter(26);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        Assert.Equal((true, 27), (Root.Data.pack.levelRecords[26].record.isClear, Root.Data.gameData.record.currentLevelIndex));
    }

    [Fact]
    public void The_solver_has_nothing_but_the_levels_balls()
    {
        SolverManager.StartSolver(new("", "1"));
        // Waits for a volley by the solver itself, so the balls are counted in a game that is
        // really under way.
        flow.Stage.Until(() => GameFlow.Page == nameof(PlayPage) && GameFlow.Game.Play.turnCount > 0);
        Assert.Equal(LevelsBalls, GameFlow.Game.BallList.Count);
        SolverManager.StopSolver();
        flow.AwaitPage(nameof(MainPage));
        Assert.Equal(3, MedalRushManager.MedalRushCount);
    }
}
