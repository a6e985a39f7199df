namespace QarthModule.SceneBase;

/// A screen that waits for a scene.
public interface IChangeScene
{
    /// From 0 to 1.
    void OnChangeSceneUpdate(float progress);
    void OnChangeSceneComplete();
}

/// Changes the scene behind a screen that shows the progress.
public static class EngineSceneManager
{
    /// In game time, however soon the scene stands ready.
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
