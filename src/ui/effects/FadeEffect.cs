namespace Zephra;

/// <summary>Fades an object in or out, together with its children.</summary>
public static class FadeEffect
{
    public static Tween FadeIn(SceneObject o, float duration) => FadeOf(o).AlphaTo(1, duration);
    public static Tween FadeOut(SceneObject o, float duration) => FadeOf(o).AlphaTo(0, duration);

    /// <summary>Returns the object's Fade component. Adds one if there's none.</summary>
    public static Fade FadeOf(SceneObject o) => o.Get<Fade>() ?? o.Add(new Fade());
}
