namespace Zephra;

/// <summary>Where a build of the game is sold.</summary>
public enum StoreType { None, AppleStore, GoogleStore, AmazonStore, MacAppStore, WindowsStore, WindowsStandAlone, LinuxStandAlone }

public static class StoreTypeExtensions
{
    extension(StoreType store)
    {
        /// <summary>As services and the names of files know it.</summary>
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
