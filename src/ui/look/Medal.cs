namespace Zephra;

/// <summary>The medals that the first three players of a leaderboard, league or race have instead of a number.</summary>
public static class Medal
{
    static readonly string[] pictures = ["image_medal_gold", "image_medal_silver", "image_medal_bronze"];

    public static int Count => pictures.Length;

    /// <summary>Returns the picture for a place, counted from 1. Null for places without a medal.</summary>
    public static string? PictureOf(int place) => place >= 1 && place <= Count ? pictures[place - 1] : null;
}
