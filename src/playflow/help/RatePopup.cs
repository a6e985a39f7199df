namespace Zephra;

/// <summary>Asks for a rating in the store, and opens it there.</summary>
public sealed class RatePopup() : PicturePopup("img_rate", "Do you like Zephra?",
    "Five stars would make our day.\nIt takes less than a minute.", "LATER", "RATE", SendRate)
{
    public static Task<bool> Open() => Ask<RatePopup>();

    public static void SendRate() => Coffrey.OpenStore(reviewPage: true);
}
