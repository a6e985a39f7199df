using System.Numerics;
using QarthModule.Lumio;
using QarthModule.SceneBase;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Plays a short session as an experienced player would.</summary>
static class SampleSession
{
    const int Cleared = 45;

    /// <summary>Sets up a player who has started the game before, so that nothing keeps them from the lobby.</summary>
    public static void BeKnown()
    {
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        UpdatePopup.SetSeen();
    }

    /// <summary>Sets up a player for whom everything is open and explained.</summary>
    public static void BePlayer()
    {
        Root.Data.pack.ClearFirst(Cleared);
        Root.Data.gameData.record.currentLevelIndex = Cleared;
        Root.Data.gameData.SaveContext();
        PremiumPassManager.DidShowTutorial = PremiumPassManager.DidShowStartPopup = TeamManager.HasShownTutorial = true;
    }

    /// <summary>
    /// Plays from the loading page on. The callback is called before each part of the session, with the name of this part.
    /// </summary>
    public static async Task Play(Action<string> arrive)
    {
        GameSceneEvent.OnWillEnter += EnterLobby; // the event comes within the lobby's first frame
        await After.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        GameSceneEvent.OnWillEnter -= EnterLobby;
        await After.Seconds(2);
        arrive("popup");
        await Quiet();
        await Visit(arrive, "ranking", "Rank");
        await Visit(arrive, "team", "Team");
        await Visit(arrive, "home", "Home");
        arrive("season-pass");
        PremiumPassManager.OpenPopup().Forget();
        await Quiet();
        await Visit(arrive, "level-card", "btnPlay");
        arrive("board");
        await Tap("btnPlay");
        await After.Until(() => PageManager.CurrentPage is PlayPage && !PageManager.IsChanging);
        await Quiet();
        var game = GameManager.Instance;
        await After.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        arrive("volley");
        game.ShootBall(game.EndPoint + new Vector2(1, 3));
        await After.Seconds(4);
        game.StopAllBall();
        await After.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        arrive("result");
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(showScoreEffect: true);
        game.CheckGameState(0);
        await After.Until(() => PopupManager.CurrentPopup != null);
        await After.Seconds(4);
        arrive("back");
        await Quiet();

        void EnterLobby() => arrive("lobby");
    }

    static async Task Visit(Action<string> arrive, string place, string button)
    {
        arrive(place);
        await Tap(button);
        await After.Seconds(2);
    }

    public static async Task Tap(string name)
    {
        var pixel = Vector2.Transform(Stage.Find(name).WorldCenter, View.ToWindow);
        Pointer.Press(pixel);
        await After.Frame();
        Pointer.Release(pixel);
        await After.Frame();
    }

    /// <summary>Closes popups until no new one comes.</summary>
    public static async Task Quiet()
    {
        for (double still = 0; still < 1.5; await After.Frame())
        {
            still += Clock.FrameDelta;
            if (PopupManager.CurrentPopup == null && !PopupManager.IsChanging) continue;
            await After.Seconds(1);
            PopupManager.CloseImmediate();
            still = 0;
        }
    }
}
