namespace Zephra;

/// <summary>The facts about a build of the game, from "qarthplatform.configuration.json".</summary>
public sealed record ConfigurationTable
{
    /// <summary>The program's id, such as "com.publisher.game".</summary>
    public string bundle = "";

    /// <summary>The publisher's id.</summary>
    public string pubid = "";

    /// <summary>The store, which the file gives by its number or its name.</summary>
    public StoreType storeType;

    /// <summary>The game's id in its store.</summary>
    public string storekey = "";
}
