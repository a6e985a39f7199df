namespace Zephra;

/// The race for cleared levels. None is running yet.
public static class TolvarRaceHelper
{
    public static Task SubmitAsync() => Task.CompletedTask;
}
