namespace Zephra;

/// <summary>Fades an object in or out, with all below it.</summary>
public static class FadeEffect
{
    public static Tween FadeIn(SceneObject o, float duration) => FadeOf(o).AlphaTo(1, duration);
    public static Tween FadeOut(SceneObject o, float duration) => FadeOf(o).AlphaTo(0, duration);

    /// <summary>The object's Fade component, which is added if it has none.</summary>
    public static Fade FadeOf(SceneObject o) => o.Get<Fade>() ?? o.Add(new Fade());
}
