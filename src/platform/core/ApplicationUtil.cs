namespace Zephra;

/// <summary>The store for which this build was made, and the system on which it runs.</summary>
public static class ApplicationUtil
{
    public static bool HasNotStore => PlatformContext.storeType == StoreType.None;
    public static bool IsAppleStore => PlatformContext.storeType == StoreType.AppleStore;
    public static bool IsGoogleStore => PlatformContext.storeType == StoreType.GoogleStore;
    public static bool IsAmazonStore => PlatformContext.storeType == StoreType.AmazonStore;
    public static bool IsWindowsStore => PlatformContext.storeType == StoreType.WindowsStore;

    /// <summary>Whether this build was made for Android. A build only runs on the system for which it was made.</summary>
    public static bool IsAndroid => IsRuntimeAndroid;
    public static bool IsIOS => IsRuntimeIOS;

    public static bool IsRuntimeAndroid => OperatingSystem.IsAndroid();
    public static bool IsRuntimeIOS => OperatingSystem.IsIOS();
    public static bool IsRuntimeWindows => OperatingSystem.IsWindows();

    public static bool IsRuntimeAppleStore => IsRuntimeIOS && IsAppleStore;
    public static bool IsRuntimeGoogleStore => IsRuntimeAndroid && IsGoogleStore;
    public static bool IsRuntimeAmazonStore => IsRuntimeAndroid && IsAmazonStore;
    public static bool IsRuntimeWindowsStore => IsRuntimeWindows && IsWindowsStore;
}
