namespace Zephra;

/// <summary>What kind of program this is.</summary>
public static class Define
{
#if DEBUG
    public const bool IS_DEVELOP = true;
#else
    public const bool IS_DEVELOP = false;
#endif

    /// <summary>This is the program that players get.</summary>
    public const bool IS_DEPLOY = !IS_DEVELOP;

    /// <summary>It stands by itself, on a desktop.</summary>
    public const bool IS_STANDALONE = true, IS_STANDALONE_DEVICE = true;
    public const bool IS_EDITOR = false, IS_ANDROID = false, IS_ANDROID_DEVICE = false, IS_IOS = false, IS_IOS_DEVICE = false;
}
