namespace Zephra;

/// <summary>How far the player is, on one line: level, stars and rubies.</summary>
sealed class ThisGameRow
{
    readonly Label level, stars, coins;

    public ThisGameRow(SceneObject on, float y)
    {
        level = on.Text("", 24, y, 136, 44, 26, align: 0);
        on.Picture("img_star_on", 165, y + 3, 38, 38);
        stars = on.Text("", 211, y, 90, 44, 24, align: 0);
        on.Picture("icon_ruby", 307, y + 3, 38, 38);
        coins = on.Text("", 353, y, 88, 44, 24, align: 0);
        coins.Color = Tone.Ruby.Shade;
    }

    public void Refresh()
    {
        var game = MirraneHelper.ThisGame;
        level.Say(game.LevelName);
        stars.SetNumber(game.Stars);
        coins.SetNumber(game.Coins);
    }
}
