namespace Zephra;

/// A part of a popup that tells what the player loses when he gives up.
public abstract class BaseInfoView : Component
{
    /// The room that popups have for it.
    public const float Width = 436, Height = 120;

    protected BaseInfoView() => new SceneObject(GetType().Name, Width, Height).Add(this);

    /// Fills in the present state.
    public abstract void SetInfo();

    public abstract InfoViewOrder GetOrder();

    /// Of two for the same place, the one with the lower number is shown.
    public abstract int GetPriority();

    /// Whether the player has something to lose.
    public abstract bool CanActive();
}
