namespace Zephra.Game.Tests;

/// <summary>A scene with two pages and some popups, which record what happens to them.</summary>
public abstract class UiWorld
{
    protected readonly Stage stage = BeginAnew();
    protected static readonly List<string> told = [];

    protected UiWorld()
    {
        told.Clear();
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
        Assert.Equal(PopupManager.GetPopupStackCount(), World.All<Popup>().Count(popup => popup.IsOn));
    }

    /// <summary>Returns what was recorded since the last call.</summary>
    protected static string[] Told()
    {
        string[] all = [.. told];
        told.Clear();
        return all;
    }

    protected static SceneObject Open(string name) => World.All<Popup>().Single(popup => popup.GetName() == name).Owner;

    protected class Popup : BasePopupHandler
    {
        public static string? FailsIn;

        protected override bool IsDestroyAfterClose => true;

        void Tell(string hook)
        {
            told.Add($"{GetName()}.{hook}");
            if (FailsIn == told[^1]) throw new InvalidOperationException($"{FailsIn} fails as it should");
        }

        public override void OnWillEnter(object? param) => Tell($"will enter{param}");
        public override void OnDidEnter(object? param) => Tell($"did enter{param}");
        public override void OnWillLeave() => Tell("will leave");
        public override void OnDidLeave() => Tell("did leave");
        public override void OnEscape() => ClosePopup("escape");
    }

    protected class Page : PageHandler
    {
        public override void OnWillEnter(object? param) => told.Add($"{GetName()}.will enter{param}");
        public override void OnDidEnter(object? param) => told.Add($"{GetName()}.did enter{param}");
        public override void OnWillLeave() => told.Add($"{GetName()}.will leave");
        public override void OnDidLeave() => told.Add($"{GetName()}.did leave");
        public override void OnEscape() => told.Add($"{GetName()}.escape");
    }
}
