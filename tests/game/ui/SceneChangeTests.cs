/*
 * Follows a scene change by being its listener: the progress goes into a list, and 2, which lies
 * above the progress's end of 1, marks completion.
 */
namespace Zephra.Game.Tests;

public sealed class SceneChangeTests : IChangeScene
{
    readonly Stage stage = new();
    readonly List<float> shown = [];

    void IChangeScene.OnChangeSceneUpdate(float progress) => shown.Add(progress);
    void IChangeScene.OnChangeSceneComplete() => shown.Add(2);

    [Fact]
    public void The_progress_runs_once_to_its_end_before_the_scene_changes()
    {
        Scenes.Add("garden", () => new("garden"));
        var change = EngineSceneManager.Change("garden", this);
        stage.Seconds(1);
        Assert.NotEqual("garden", Scenes.Current);
        Assert.InRange(shown[^1], 0.45f, 0.55f);
        stage.Until(change);
        Assert.Equal("garden", Scenes.Current);
        Assert.Equal([1, 2], shown[^2..]);
        // Equal to its own sorted, distinct copy, the list must rise strictly: no value comes
        // twice or goes back.
        Assert.Equal(shown.Distinct().Order(), shown);
    }
}
