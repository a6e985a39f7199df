/*
 * Gives UI tests a small world and a log of what happens in it. The constructor empties the log,
 * registers popup templates named A to D, and then adds a scene with the pages Home and Play. The
 * handlers of pages and popups write their name and the hook into one static list, which a test
 * reads with TakeCalls. AssertQuiet checks that the world has come to rest.
 */
namespace Zephra.Game.Tests;

/// <summary>A scene with two pages and some popups, which record what happens to them.</summary>
public abstract class UiWorld
{
    /// <summary>
    /// Being static, the list outlives a test, so the constructor has to clear it, just as it
    /// resets FailsIn.
    /// </summary>
    protected static readonly List<string> calls = [];
    protected readonly Stage stage = BeginAnew();

    protected UiWorld()
    {
        calls.Clear();
        Popup.FailsIn = null;
        Startup.Register();
        foreach (string name in (string[])["A", "B", "C", "D"]) Templates.Add(name, () => Build(name));
        Scene().SetParent(null);
    }

    protected static SceneObject Scene() => new("scene")
    {
        new OverlayParent(), new PageParent(), new PopupParent(),
        new SceneObject("Home") { new Page() }, new SceneObject("Play") { new Page() },
    };

    /// <summary>Builds a popup that takes 0.2 seconds to appear and to disappear.</summary>
    static SceneObject Build(string name)
    {
        var body = new SceneObject("body");
        var popup = Canvas.Screen(name, 10);
        popup.Add(new Popup());
        popup.Add(new ScaleAnimation(body) { InDuration = 0.2f, OutDuration = 0.2f });
        popup.Add(body);
        popup.Add(new SceneObject("front") { new Canvas(20) });
        return popup;
    }

    /// <summary>
    /// Checks that no page or popup is changing, that the screen isn't locked, and that only the open popups are visible.
    /// </summary>
    protected static void AssertQuiet()
    {
        Assert.False(PopupManager.IsChanging || PageManager.IsChanging);
        Assert.False(ScreenMultiLock.IsLock || ScreenLock.IsLock);
        // Compares the stack with what is shown: with two popups in the stack, two must be on. One
        // that stays on after it has left makes the numbers differ.
        Assert.Equal(PopupManager.GetPopupStackCount(), World.All<Popup>().Count(popup => popup.IsOn));
    }

    /// <summary>Returns the hooks that were called since the last time.</summary>
    protected static string[] TakeCalls()
    {
        // The copy has to come before the clearing, or the hooks would be lost.
        string[] all = [.. calls];
        calls.Clear();
        return all;
    }

    protected static SceneObject FindPopup(string name) => World.All<Popup>().Single(popup => popup.GetName() == name).Owner;

    protected class Popup : BasePopupHandler
    {
        /// <summary>
        /// The hook that is to throw, written as in the log: "A.will enter", or "A.will enter5" if
        /// the parameter is 5. With null, no hook throws.
        /// </summary>
        public static string? FailsIn;

        protected override bool IsDestroyAfterClose => true;

        void Record(string hook)
        {
            // The entry is made before the exception, so a failing hook is in the log, too.
            calls.Add($"{GetName()}.{hook}");
            if (FailsIn == calls[^1]) throw new InvalidOperationException($"{FailsIn} fails as it should");
        }

        public override void OnWillEnter(object? param) => Record($"will enter{param}");
        public override void OnDidEnter(object? param) => Record($"did enter{param}");
        public override void OnWillLeave() => Record("will leave");
        public override void OnDidLeave() => Record("did leave");
        public override void OnEscape() => ClosePopup("escape");
    }

    protected class Page : PageHandler
    {
        public override void OnWillEnter(object? param) => calls.Add($"{GetName()}.will enter{param}");
        public override void OnDidEnter(object? param) => calls.Add($"{GetName()}.did enter{param}");
        public override void OnWillLeave() => calls.Add($"{GetName()}.will leave");
        public override void OnDidLeave() => calls.Add($"{GetName()}.did leave");
        public override void OnEscape() => calls.Add($"{GetName()}.escape");
    }
}
