namespace Zephra;

/// Lets an object and all below it appear or vanish.
public static class FadeEffect
{
    public static Tween FadeIn(SceneObject o, float duration) => FadeOf(o).AlphaTo(1, duration);
    public static Tween FadeOut(SceneObject o, float duration) => FadeOf(o).AlphaTo(0, duration);

    /// The object's own fade, which it gets here where it has none.
    public static Fade FadeOf(SceneObject o) => o.Get<Fade>() ?? o.Add(new Fade());
}
