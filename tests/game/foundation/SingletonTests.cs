/*
 * Checks that SingletonComponent makes its instance on first use, keeps it when the scene changes,
 * and makes another once it's destroyed.
 */
namespace Zephra.Game.Tests;

public sealed class SingletonTests
{
    sealed class Manager : SingletonComponent<Manager>
    {
        public int Inits;
        protected override void Init() => Inits++;
    }

    public SingletonTests() => World.Reset();

    [Fact]
    public void A_missing_instance_is_made_and_outlives_its_scene()
    {
        var made = Manager.Instance;
        Assert.Equal(1, made.Inits);
        // The next scene brings a Manager of its own, which must give way to the first one without
        // a second Init there.
        Scenes.Add("next", () => new SceneObject("content") { new Manager() });
        Scenes.Load("next");
        Loop.Frame(0.02);
        Loop.Frame(0.02);
        Assert.Same(made, Manager.Instance);
        Assert.Equal(1, made.Inits);
        Assert.Equal([made], World.All<Manager>());
        Assert.NotNull(World.Find("content"));
    }

    [Fact]
    public void A_destroyed_instance_is_replaced()
    {
        var old = Manager.Instance;
        old.Owner.Destroy();
        Assert.NotSame(old, Manager.Instance);
        Assert.False(old.IsValid);
    }
}
