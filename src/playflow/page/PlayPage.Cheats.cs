namespace Zephra;

/// <summary>For developers: ends the level with any result, and changes the speed of play.</summary>
public sealed partial class PlayPage
{
    readonly SceneObject cheatButtons = new("cheats");

    /// <summary>Adds a button for each way to end the level: lost, or cleared with 1, 2 or 3 stars.</summary>
    void BuildCheatButtons()
    {
        game.hud.Owner.Put(cheatButtons, 0, 140, Canvas.Width, 60);
        for (int stars = 0; stars <= 3; stars++)
        {
            int starCount = stars;
            cheatButtons.Button($"btnCheat{stars}", "", 36 + 66 * stars, 0, 60, 56, 22, Tone.Mute, _ => OnClickCheatClear(starCount))
                .Caption.SetNumber(stars);
        }
    }

    void SetCheatButtons()
    {
        cheatButtons.Active = CheatManager.IsCheat;
        CheatPadManager.AddCheatButtons(this, ("Time Scale -> Default (=1)", TimeScale_Default), ("Time Scale -> 5", TimeScale_3),
            ("Time Scale -> 10", TimeScale_5));
    }

    void OnClickCheatClear(int starCount)
    {
        if (CheatManager.IsCheat) OnGameResult(starCount > 0, starCount);
    }

    static void TimeScale_Default() => SetTimeScale(1);
    static void TimeScale_3() => SetTimeScale(5);
    static void TimeScale_5() => SetTimeScale(10);

    static void SetTimeScale(float scale) => Clock.Scale = GameManager.timeScale = scale;
}
