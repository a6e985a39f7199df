using System.Numerics;

namespace Zephra;

/// <summary>The parts of the page around the board, except the helpers.</summary>
public sealed partial class PlayPage
{
    public override Sky Sky => mode.GetSky(Level.type);

    public void SetPageView()
    {
        UpdateStarQuest();
        game.hud.LevelInfo.Say(mode.GetCaption(Level));
    }

    // ---- Balls to earn ----

    /// <summary>Shows the balls after the player has chosen or won others.</summary>
    void ShowChosenBall()
    {
        coinBar.Init();
        game.MakeBallParticleInfo();
        foreach (var ball in game.BallList) ball.SetSprite();
        UpdateStarQuest();
    }

    public void UpdateStarQuest() => starQuestBtn.Refresh();

    async Task OnClickStarQuest()
    {
        if (IsTutorialShown || game.State != GameManager.STATE.CAN_INPUT) return;
        KzSoundHelper.Play("btn");
        await StarQuestPopup.Open();
        ShowChosenBall();
    }

    // ---- Rubies ----

    void OnClickStore()
    {
        if (game.tutorialHandler.IsTutorial || game.State != GameManager.STATE.CAN_INPUT) return;
        KzSoundHelper.Play("btn");
        StorePopup.Open().Forget();
    }

    /// <summary>Lets a ruby fly from a block to the counter.</summary>
    void CoinAnimation(Vector2 startPos, Action callBack) => coinBar.Receive(startPos, callBack).Forget();
}
