/*
 * Explains how many badges each kind of level gives and what the pass adds. The constructor builds
 * everything that is the same for all seasons, with one call of Kind per level type. Fill only
 * writes the name of the season's pass into the bottom row.
 */
namespace Zephra;

/// <summary>Explains how to get badges.</summary>
public sealed class PremiumPassHelpPopup : BasePopupHandler
{
    const float Top = 289;

    readonly Label bottomDesc;

    public PremiumPassHelpPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(Top, 560, "SEASON PASS", 36);
        body.CloseButton(Top, _ => Answer());
        body.Text("Clear levels to collect badges\nand reach the next prize!", 76, 356, 488, 76, 24);
        Kind(body, 96, "btn_level", null, "Level", LevelType.NORMAL);
        Kind(body, 248, "btn_level_hard", "badge_hard", "Hard", LevelType.HARD);
        Kind(body, 400, "btn_level_superhard", "badge_superhard", "Super hard", LevelType.SUPERHARD);
        var row = body.Panel("img_board_yellow", 96, 671, 448, 136);
        row.Picture("icon_premiumpass", 14, 18, 98, 98);
        bottomDesc = row.Text("", 126, 8, 310, 114, 22, align: 0);
    }

    /// <summary>
    /// Builds one column. The columns are 144 wide and start 152 apart, which leaves gaps of 8 and
    /// ends at 544, flush with the yellow row below. Without a badge, the tile shows 24 as a sample
    /// level number. The badge count comes from the manager, so it follows the game's rules.
    /// </summary>
    static void Kind(SceneObject body, float x, string tile, string? badge, string name, LevelType type)
    {
        var well = body.Panel("ui_well", x, 439, 144, 216);
        well.Picture(tile, 33, 15, 77, 77);
        if (badge == null) well.Text("", 33, 22, 77, 50, 30, Tone.Azure).Text = "24";
        else well.Picture(badge, 52, 28, 40, 40);
        well.Text(name, 4, 92, 136, 34, 20).Color = Tone.SecondText;
        well.Picture("icon_passbadge", 16, 136, 63, 63);
        well.Text("", 76, 144, 62, 48, 32).Text = $"x{PremiumPassManager.GetCountByNormalLevelType(type)}";
    }

    public static Task Open(SeasonInfo season) => Open<PremiumPassHelpPopup>(season);

    protected override void Fill(object? param) => bottomDesc.Say(
        new("You can activate the\n<color=#f86605>{0}</color>\nto get bigger rewards!",
            new Phrase(PremiumPassTheme.Of(PremiumPassManager.SeasonIn(param)).PassName)));
}
