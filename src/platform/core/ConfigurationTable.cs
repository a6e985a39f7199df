namespace Zephra;

/// What a build of the game says about itself, in "qarthplatform.configuration".
public sealed record ConfigurationTable
{
    /// Names the program, such as "com.publisher.game".
    public string bundle = "";

    /// Who publishes the game.
    public string pubid = "";
}
