using SkiaSharp;

namespace Zephra;

/// <summary>
/// The colours and pictures of a league on all its screens. The emblem is above its table, the crest above its rewards, and the sign in
/// each row, beside the player's stars or trophies.
/// </summary>
public sealed record LeagueLook(string Title, Tone Tone, string Emblem, float EmblemHeight, string Crest, string Sign,
    LeagueLook.RowLook Mine, LeagueLook.RowLook Others)
{
    public sealed record RowLook(string Board, string Count, SKColor Text);

    public static readonly LeagueLook
        Star = new("STAR LEAGUE", Tone.Azure, "img_starleague_big", 213, "img_starleague_big", "img_star_on",
            new("img_board_yellow", "bg_count_goldencup_brown", new(0xFF9C5900)),
            new("img_board_blue", "bg_count_goldencup_blue", new(0xFF245485))),
        Cup = new("GOLDEN CUP", Tone.Gold, "img_trophy_s", 178, "img_goldencup_big", "img_trophy_s",
            new("img_board_pink", "bg_count_goldencup_pink", new(0xFF910A8F)),
            new("img_board_yellow", "bg_count_goldencup_brown", Tone.OnYellow));
}
