using System.Numerics;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Plays through the first levels at a higher speed, and prints the memory that the game needs in the end.</summary>
sealed class MemoryTrial : Measure
{
    const int Levels = 25, Speed = 4;

    protected override async Task Report()
    {
        await After.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        for (int i = 0; i < Levels; i++) await Play(Root.Data.pack[i]);
        Console.WriteLine($"memory-after-{Levels}-levels {Environment.WorkingSet / 1e6:0} MB");
    }

    /// <summary>Plays a level: shoots one volley, removes the remaining blocks, and looks at the result.</summary>
    static async Task Play(LevelData level)
    {
        await GoTo(nameof(PlayPage), new PlayPage.PlayPageParam(level, GAME_MODE.NORMAL));
        var game = GameManager.Instance;
        await After.Until(() => CloseExplanations(game) && game.State == GameManager.STATE.CAN_INPUT);
        game.ShootBall(game.EndPoint + new Vector2(1, 3));
        await After.Seconds(2 * Speed);
        game.StopAllBall();
        await After.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(showScoreEffect: true);
        game.CheckGameState(0);
        await After.Until(() => PopupManager.CurrentPopup != null && !PopupManager.IsChanging);
        await After.Seconds(Speed);
        await After.Until(() =>
        {
            PopupManager.CloseAllImmediate();
            return PopupManager.CurrentPopup == null && !PopupManager.IsChanging;
        });
        await GoTo(nameof(MainPage));
    }

    /// <summary>Goes to a page, and closes all popups that open on the way.</summary>
    static async Task GoTo(string page, object? param = null)
    {
        while (PageManager.CurrentPage?.GetName() != page || PageManager.IsChanging)
        {
            PopupManager.CloseAllImmediate();
            PageManager.Change(page, param);
            await After.Frame();
        }
        GameManager.timeScale = Clock.Scale = Speed;
    }

    /// <summary>Closes the explanations at the beginning of a level. Returns true when none is left.</summary>
    static bool CloseExplanations(GameManager game)
    {
        PopupManager.CloseImmediate();
        if (game.tutorialHandler.IsTutorial) game.tutorialHandler.OnEscape();
        return PopupManager.CurrentPopup == null && !PopupManager.IsChanging;
    }
}
