namespace Zephra;

/// <summary>Constants of this build.</summary>
public static class Define
{
#if DEBUG
    public const bool IS_DEVELOP = true;
#else
    public const bool IS_DEVELOP = false;
#endif

    /// <summary>Whether this is the build for players.</summary>
    public const bool IS_DEPLOY = !IS_DEVELOP;

    /// <summary>Whether this is a standalone program for desktops.</summary>
    public const bool IS_STANDALONE = true, IS_STANDALONE_DEVICE = true;
    public const bool IS_EDITOR = false, IS_ANDROID = false, IS_ANDROID_DEVICE = false, IS_IOS = false, IS_IOS_DEVICE = false;
}
