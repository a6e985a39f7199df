/*
 * Asks a yes-or-no question through PicturePopup; only YES makes Open return true.
 */
namespace Zephra;

public sealed class HavingFunPopup() : PicturePopup("img_rate", "HAVING FUN?", "Tell us how you like the game.", "NO", "YES")
{
    public static Task<bool> Open() => Ask<HavingFunPopup>();
}
