namespace QarthModule.CommonLog;

/// <summary>A record that is still being made while the player is away.</summary>
public interface ICommonLogger
{
    void OnApplicationPause(bool isPaused);
}

/// <summary>Tells such records when the player goes and when he's back.</summary>
public static class CommonLogEventSender
{
    public static void Register(ICommonLogger logger) => App.Paused += logger.OnApplicationPause;
    public static void Unregister(ICommonLogger logger) => App.Paused -= logger.OnApplicationPause;
}
