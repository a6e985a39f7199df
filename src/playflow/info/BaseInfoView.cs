namespace Zephra;

/// <summary>A part of a popup that tells what the player loses when he gives up.</summary>
public abstract class BaseInfoView : Component
{
    /// <summary>The room that popups have for it.</summary>
    public const float Width = 436, Height = 120;

    protected BaseInfoView() => new SceneObject(GetType().Name, Width, Height).Add(this);

    public bool IsActive => Owner.Active;
    public void SetActive(bool isOn) => Owner.Active = isOn;

    /// <summary>What a player who quits is asked below the view.</summary>
    public abstract string Question { get; }

    /// <summary>Fills in the present state.</summary>
    public abstract void SetInfo();

    public abstract InfoViewOrder GetOrder();

    /// <summary>Of two for the same place, the one with the lower number is shown.</summary>
    public abstract int GetPriority();

    /// <summary>Whether the player has something to lose.</summary>
    public abstract bool CanActive();
}
