namespace Zephra;

/// <summary>What a build of the game says about itself, in "qarthplatform.configuration".</summary>
public sealed record ConfigurationTable
{
    /// <summary>Names the program, such as "com.publisher.game".</summary>
    public string bundle = "";

    /// <summary>The game's publisher.</summary>
    public string pubid = "";

    /// <summary>By its number or its name.</summary>
    public StoreType storeType;

    /// <summary>Names the game in its store.</summary>
    public string storekey = "";
}
