namespace Zephra;

/// What kind of program this is.
public static class Define
{
#if DEBUG
    public const bool IS_DEVELOP = true;
#else
    public const bool IS_DEVELOP = false;
#endif

    /// This is the program that players get.
    public const bool IS_DEPLOY = !IS_DEVELOP;

    /// It stands by itself, on a desktop.
    public const bool IS_STANDALONE = true, IS_STANDALONE_DEVICE = true;
    public const bool IS_EDITOR = false, IS_ANDROID = false, IS_ANDROID_DEVICE = false, IS_IOS = false, IS_IOS_DEVICE = false;
}
