namespace Zephra;

/// <summary>Lets an object and all below it appear or vanish.</summary>
public static class FadeEffect
{
    public static Tween FadeIn(SceneObject o, float duration) => FadeOf(o).AlphaTo(1, duration);
    public static Tween FadeOut(SceneObject o, float duration) => FadeOf(o).AlphaTo(0, duration);

    /// <summary>The object's own fade, which it gets here where it has none.</summary>
    public static Fade FadeOf(SceneObject o) => o.Get<Fade>() ?? o.Add(new Fade());
}
