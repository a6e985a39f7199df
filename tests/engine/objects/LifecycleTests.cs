/*
 * Records the hooks of components as one list of words and compares it with the expected order.
 * Teller writes an entry for each hook and can then run an action, which lets a test change the
 * tree in the middle of a hook. Calls returns the entries and empties the list, so each assertion
 * covers only what happened since the last one. The frame length matters: 0.02 seconds bring a
 * physics step, 0.001 bring none.
 */
namespace Zephra.Engine.Tests;

public sealed class LifecycleTests
{
    readonly List<string> calls = [];

    public LifecycleTests() => World.Reset();

    /// <summary>
    /// The hooks record first and act afterwards, so whatever the action triggers appears later in
    /// the list.
    /// </summary>
    sealed class Teller(string name, List<string> calls) : Component, IFrame, ILateFrame, IStep
    {
        public Action? WhenCreated, WhenFirst, WhenDisabled;

        protected internal override void OnCreated()
        {
            calls.Add($"{name} created");
            WhenCreated?.Invoke();
        }
        protected internal override void OnEnabled() => calls.Add($"{name} enabled");
        protected internal override void OnFirstFrame()
        {
            calls.Add($"{name} first");
            WhenFirst?.Invoke();
        }
        public void OnStep() => calls.Add($"{name} step");
        public void OnFrame() => calls.Add($"{name} frame");
        public void OnLateFrame() => calls.Add($"{name} late");
        protected internal override void OnDisabled()
        {
            calls.Add($"{name} disabled");
            WhenDisabled?.Invoke();
        }
        protected internal override void OnDestroyed() => calls.Add($"{name} destroyed");
    }

    /// <summary>
    /// Also called just to discard entries that a test doesn't care about.
    /// </summary>
    string Calls()
    {
        var text = string.Join(", ", calls);
        calls.Clear();
        return text;
    }

    [Fact]
    public void Hooks_come_in_order()
    {
        var tree = new SceneObject("a") { new Teller("A", calls), new SceneObject("b") { new Teller("B", calls) } };
        // A tree outside the world gets no hooks; they start with SetParent(null).
        Assert.Equal("", Calls());
        tree.SetParent(null);
        Assert.Equal("A created, B created, A enabled, B enabled", Calls());
        Loop.Frame(0.02);
        Assert.Equal("A step, B step, A first, B first, A frame, B frame, A late, B late", Calls());
        tree.Active = false;
        tree.Active = true;
        Assert.Equal("A disabled, B disabled, A enabled, B enabled", Calls());
        tree.Destroy();
        // Destroy marks the whole tree at once, but the hooks wait: the objects still get their
        // frame and late frame before they are disabled and destroyed.
        Assert.True(tree.Find("b")!.IsDestroyed);
        Assert.Equal("", Calls());
        Loop.Frame(0.001);
        Assert.Equal("A frame, B frame, A late, B late, A disabled, B disabled, A destroyed, B destroyed", Calls());
    }

    /// <summary>
    /// B isn't even created while the tree is off. Switching on makes up for it, and A isn't
    /// created a second time.
    /// </summary>
    [Fact]
    public void An_object_switched_off_in_its_creation_is_never_enabled()
    {
        var tree = new SceneObject("a") { new SceneObject("b") { new Teller("B", calls) } };
        var teller = new Teller("A", calls);
        teller.WhenCreated = () => tree.Active = false;
        tree.Add(teller);
        tree.SetParent(null);
        Assert.Equal("A created", Calls());
        tree.Active = true;
        Assert.Equal("B created, A enabled, B enabled", Calls());
    }

    [Fact]
    public void The_first_frame_comes_before_all_others()
    {
        var gone = With("X");
        gone.SetParent(null);
        // A's first frame adds B, and B's first frame adds C. Both still get their own first frame
        // before anybody's OnFrame. X was switched off before the frame, so it gets nothing.
        With("A", () => With("B", () => With("C").SetParent(null)).SetParent(null)).SetParent(null);
        gone.Active = false;
        Calls();
        Loop.Frame(0.001);
        Assert.Equal("A first, B created, B enabled, B first, C created, C enabled, C first, "
            + "A frame, B frame, C frame, A late, B late, C late", Calls());

        SceneObject With(string name, Action? whenFirst = null) => new(name) { new Teller(name, calls) { WhenFirst = whenFirst } };
    }

    [Fact]
    public void A_child_that_found_another_parent_outlives_the_former()
    {
        var child = new SceneObject("b") { new Teller("B", calls) };
        var parent = new SceneObject("a") { child };
        parent.SetParent(null);
        parent.Destroy();
        // The destruction is carried out only in the next frame, so a child moved away until then
        // escapes it and is no longer marked as destroyed.
        child.SetParent(null);
        Loop.Frame(0.001);
        Assert.Equal((true, false), (parent.IsDestroyed, child.IsDestroyed));
        Assert.Equal("B created, B enabled, B first, B frame, B late", Calls());
    }

    [Fact]
    public void One_failing_hook_costs_neither_the_frame_nor_the_others()
    {
        // A's creation throws, yet A itself is still enabled, as is its neighbour B.
        new SceneObject("a") { new Teller("A", calls) { WhenCreated = () => throw new("oops") }, new Teller("B", calls) }.SetParent(null);
        Assert.Equal("A created, B created, A enabled, B enabled", Calls());
    }

    [Fact]
    public void Changes_of_scene_leave_kept_objects_alone()
    {
        Scenes.Add("next", () => new SceneObject("content") { new Teller("N", calls) });
        var stays = new SceneObject("stays") { new Teller("S", calls) };
        new SceneObject("goes") { new Teller("G", calls) }.SetParent(null);
        stays.SetParent(null);
        World.Keep(stays);
        Calls();
        var loading = Scenes.LoadAsync("next");
        Loop.Frame(0.001);
        // Loading stops at 0.9 and leaves the old scene untouched until AllowActivation is set.
        Assert.Equal(0.9f, loading.Progress);
        Assert.DoesNotContain("destroyed", Calls());
        loading.AllowActivation = true;
        Loop.Frame(0.001);
        // The old scene plays this frame to its end before G goes and N comes. N has no first
        // frame yet, and S, being kept, is neither disabled nor destroyed.
        Assert.Equal("G frame, S frame, G late, S late, G disabled, G destroyed, N created, N enabled", Calls());
        Assert.Equal(("next", 1f), (Scenes.Current, loading.Progress));
    }

    [Fact]
    public void A_scene_takes_over_once_it_is_built()
    {
        var built = new TaskCompletionSource<SceneObject>();
        Scenes.Add("next", () => built.Task);
        Scenes.Load("next");
        Loop.Frame(0.001);
        // The builder's task is still open, so the old scene stays current.
        Assert.NotEqual("next", Scenes.Current);
        built.SetResult(new("content") { new Teller("N", calls) });
        Loop.Frame(0.001);
        Assert.Equal(("next", "N created, N enabled"), (Scenes.Current, Calls()));
    }

    [Fact]
    public void What_comes_while_a_scene_goes_goes_with_it()
    {
        Scenes.Add("next", () => new("content"));
        new SceneObject("a")
        {
            // B enters the world while the change of scene is disabling A, so it must be swept
            // away with the old scene rather than land in the new one.
            new Teller("A", calls) { WhenDisabled = () => new SceneObject("b") { new Teller("B", calls) }.SetParent(null) },
        }.SetParent(null);
        Scenes.Load("next");
        Loop.Frame(0.001);
        Calls();
        Loop.Frame(0.001);
        Assert.Equal("", Calls());
        Assert.Null(World.Find("b"));
    }
}
