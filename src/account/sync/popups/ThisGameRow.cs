/*
 * Draws the progress row from MirraneHelper.ThisGame, clearing the given object first so that it
 * can be filled repeatedly.
 */
namespace Zephra;

/// <summary>A row that shows the player's progress: level, stars and rubies.</summary>
static class ThisGameRow
{
    /// <summary>
    /// The pictures sit 3 below y: with 10, texts start at 10 and pictures at 13.
    /// </summary>
    public static void Show(SceneObject on, float y)
    {
        var game = MirraneHelper.ThisGame;
        on.Clear();
        on.Text("", 24, y, 126, 44, 26, align: 0).Say(game.LevelName);
        on.Picture("img_star_on", 165, y + 3, 38, 38);
        on.Text("", 211, y, 90, 44, 24, align: 0).SetNumber(game.Stars);
        on.Picture("icon_ruby", 307, y + 3, 38, 38);
        var coins = on.Text("", 353, y, 88, 44, 24, align: 0);
        coins.SetNumber(game.Coins);
        coins.Color = Tone.Ruby.Shade;
    }
}
