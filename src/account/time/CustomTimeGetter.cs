namespace Zephra;

/// <summary>Asks a cloud function for the time. Each game and each developers' database can have a time of its own there.</summary>
public sealed class CustomTimeGetter(string url) : BaseTimeGetter
{
    sealed record Answer(long? now, long diff, double speed)
    {
        public Answer() : this(null, 0, 1) { }
    }

    public override async Task<(bool IsSuccess, DateTime Time, double JumpSec)> GetTime() =>
        Json.Compact.TryRead(await Ask(url), out Answer? answer, out _) && answer.now is { } now
            ? Told(now, answer.diff, answer.speed) : default;
}
