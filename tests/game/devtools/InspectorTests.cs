using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class InspectorTests : IDisposable
{
    readonly Stage stage = new();
    readonly SceneObject kite = new("kite", 40, 20) { new Picture("img_kite") };

    public InspectorTests()
    {
        Startup.Register();
        kite.SetParent(null);
        SceneInspector.Open();
        Assert.Null(World.Find<InspectorPanel>()); // nobody but developers
        Profile.SetUserLv(Profile.DeveloperBit);
        SceneInspector.Open();
        stage.Seconds(0.5);
        stage.Tap(Panel.Find("column")!.All<Button>().Single(button => button.Caption.Text == "kite").Owner);
        stage.Frames();
    }

    static SceneObject Panel => World.Find<InspectorPanel>()!.Owner;

    public void Dispose() => Profile.SetUserLv(Profile.UsualUserLv);

    [Fact]
    public void AValueIsChangedWhileItsWritten()
    {
        kite.Position = new(1.23456f, 2);
        stage.Frames();
        Assert.Equal(new(1.23456f, 2), kite.Position); // looking changes nothing
        var y = Panel.Find("vector")!.All<InputField>().Last();
        Assert.Equal("2.0", y.Value);
        Focus.Current = y;
        stage.Type("-");
        Assert.Equal(2, kite.Y);
        stage.Type("3.");
        Assert.Equal(("-3.", new Vector2(1.23456f, -3)), (y.Value, kite.Position));
        Focus.Current = null;
        stage.Frames(2);
        Assert.Equal("-3.0", y.Value);
    }

    [Fact]
    public void WhatIsGoneLeadsBackToTheScene()
    {
        kite.Destroy();
        stage.Frames(2);
        Assert.Contains(Panel.All<Label>(), label => label.Text.StartsWith("Scene"));
        Assert.DoesNotContain(Panel.All<Label>(), label => label.Text == "kite");
    }
}
