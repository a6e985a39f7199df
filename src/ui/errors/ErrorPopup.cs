namespace Zephra;

public enum ErrorType { Server, Ad }

/// A server failed, or there is no advertisement. Without a parameter it says the same as the last time.
public sealed class ErrorPopup : NoticePopup
{
    ErrorType errorType;

    public override void OnWillEnter(object? param)
    {
        var type = param as ErrorType? ?? errorType;
        Message.Say(type switch
        {
            ErrorType.Server => "A server error has occurred\nwhile processing your request.\nPlease try again.",
            ErrorType.Ad => "The ad is currently unavailable,\ncould you try again in a minute?",
            _ => throw new InvalidOperationException($"there is no message for the error {type}"),
        });
        errorType = type;
        base.OnWillEnter(param);
    }
}
