namespace Zephra;

/// <summary>A part of a popup that shows what the player loses by giving up the level.</summary>
public abstract class BaseInfoView : Component
{
    /// <summary>The size of a view, in canvas units: popups leave this much room.</summary>
    public const float Width = 436, Height = 120;

    protected BaseInfoView() => new SceneObject(GetType().Name, Width, Height).Add(this);

    public bool IsActive => Owner.Active;
    public void SetActive(bool isOn) => Owner.Active = isOn;

    /// <summary>The question below the view that asks whether the player wants to give up.</summary>
    public abstract string Question { get; }

    /// <summary>Updates the view before it's shown.</summary>
    public abstract void SetInfo();

    public abstract InfoViewOrder GetOrder();

    /// <summary>Returns the priority among views of the same order: the one with the lowest number is shown.</summary>
    public abstract int GetPriority();

    /// <summary>Whether the player has something to lose here.</summary>
    public abstract bool CanActive();
}
