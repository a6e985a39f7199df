namespace Zephra;

/// What a build of the game says about itself, in "qarthplatform.configuration".
public sealed record ConfigurationTable
{
    /// Names the program, such as "com.publisher.game".
    public string bundle = "";

    /// The game's publisher.
    public string pubid = "";

    /// By its number or its name.
    public StoreType storeType;

    /// Names the game in its store.
    public string storekey = "";

    /// Names the game to the services that count where its players come from: some stores have a name of their own for it.
    public string AppId => storeType is StoreType.AppleStore or StoreType.WindowsStore ? storekey : bundle;
}
