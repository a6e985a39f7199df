namespace QarthModule.SceneBase;

/// <summary>A screen that is shown while a scene loads.</summary>
public interface IChangeScene
{
    /// <summary>Shows the progress, from 0 to 1. Called in each frame.</summary>
    void OnChangeSceneUpdate(float progress);
    void OnChangeSceneComplete();
}

/// <summary>Changes the scene behind a loading screen, which shows the progress.</summary>
public static class EngineSceneManager
{
    /// <summary>The shortest game time for which the loading screen is shown, even if the scene is ready sooner.</summary>
    const float Seconds = 2;

    public static async Task Change(string sceneName, IChangeScene changeScene)
    {
        string old = Scenes.Current;
        Debugger.Verbose($"CurrentScene: {old}");
        var loading = Scenes.LoadAsync(sceneName);
        for (float progress = 0; progress < 1;)
        {
            await After.Frame();
            progress = Math.Min(1, progress + Clock.GameDelta / Seconds);
            changeScene.OnChangeSceneUpdate(progress);
        }
        Debugger.Verbose($"CleanUp: {old}");
        loading.AllowActivation = true;
        await loading.Done;
        await After.Frame();
        changeScene.OnChangeSceneComplete();
    }
}
