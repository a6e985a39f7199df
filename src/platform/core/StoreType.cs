namespace Zephra;

/// Where a build of the game is sold.
public enum StoreType { None, AppleStore, GoogleStore, AmazonStore, MacAppStore, WindowsStore, WindowsStandAlone, LinuxStandAlone }

public static class StoreTypeExtensions
{
    extension(StoreType store)
    {
        /// As services and the names of files know it.
        public string Label => store switch
        {
            StoreType.AppleStore => "ios",
            StoreType.GoogleStore => "android",
            StoreType.AmazonStore => "amazon",
            StoreType.MacAppStore => "macosx",
            StoreType.WindowsStore => "windows",
            StoreType.WindowsStandAlone => "windowsstandalone",
            StoreType.LinuxStandAlone => "linux",
            _ => "none",
        };
    }
}
