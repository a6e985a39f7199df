namespace QarthModule.CommonLog;

/// <summary>A logger that has to save its unfinished record when the game is paused.</summary>
public interface ICommonLogger
{
    void OnApplicationPause(bool isPaused);
}

/// <summary>Tells the registered loggers when the game is paused and when it goes on.</summary>
public static class CommonLogEventSender
{
    public static void Register(ICommonLogger logger) => App.Paused += logger.OnApplicationPause;
    public static void Unregister(ICommonLogger logger) => App.Paused -= logger.OnApplicationPause;
}
