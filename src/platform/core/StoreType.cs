namespace Zephra;

/// <summary>The store for which a build was made.</summary>
public enum StoreType { None, AppleStore, GoogleStore, AmazonStore, MacAppStore, WindowsStore, WindowsStandAlone, LinuxStandAlone }

public static class StoreTypeExtensions
{
    extension(StoreType store)
    {
        /// <summary>The store's name in requests and file names.</summary>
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
