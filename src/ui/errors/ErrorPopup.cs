namespace Zephra;

public enum ErrorType { Server, Ad }

/// <summary>Tells the player that a service has failed, or that there's no ad to watch.</summary>
public sealed class ErrorPopup : NoticePopup
{
    public ErrorPopup() => Say(ErrorType.Server);

    public static Task Open(ErrorType type) => Open<ErrorPopup>(type);

    /// <summary>Sets the message for an error. Without a type, the last message stays.</summary>
    protected override void Fill(object? param)
    {
        if (param is ErrorType type) Say(type);
    }

    void Say(ErrorType type) => Message.Say(type switch
    {
        ErrorType.Server => "A server error has occurred\nwhile processing your request.\nPlease try again.",
        ErrorType.Ad => "The ad is currently unavailable,\ncould you try again in a minute?",
        _ => throw new InvalidOperationException($"There is no message for the error {type}"),
    });
}
