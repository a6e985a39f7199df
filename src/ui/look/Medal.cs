namespace Zephra;

/// What the first three places have instead of a number.
public static class Medal
{
    static readonly string[] pictures = ["image_medal_gold", "image_medal_silver", "image_medal_bronze"];

    public static int Count => pictures.Length;

    /// Places count from 1. Null for those without a medal.
    public static string? PictureOf(int place) => place >= 1 && place <= Count ? pictures[place - 1] : null;
}
