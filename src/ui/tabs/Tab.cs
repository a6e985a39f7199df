namespace Zephra;

/// <summary>
/// A page of a tab swiper. It's visible as soon as the swiper moves towards it, and can be pressed when the swiper has stopped there.
/// </summary>
public abstract class Tab : Component
{
    public abstract TabType TabType { get; }

    public TabSwiper ParentTabSwiper { get; private set; } = null!;

    Fade Fade => field ??= FadeEffect.FadeOf(Owner);

    /// <summary>Prepares the tab. Called each time the swiper is set up, even if the tab is never opened.</summary>
    public virtual void Initialize(TabSwiper parentTabSwiper)
    {
        ParentTabSwiper = parentTabSwiper;
        Hide();
    }

    public virtual void UnInitialize() { }

    /// <summary>Updates the tab. Called when data that several tabs show have changed.</summary>
    public virtual void Refresh() { }

    /// <summary>Called when the tab is about to come into view, so that it can load its data.</summary>
    public virtual void OnWillLoad() => Fade.Alpha = 1;

    /// <summary>Called when the swiper has stopped at this tab. GoToTab returns the result to its caller.</summary>
    public virtual Task<bool> OnDidLoad()
    {
        Fade.TakesPointer = true;
        return Task.FromResult(true);
    }

    /// <summary>Called when the tab is no longer in view.</summary>
    public virtual void OnDidUnload() => Hide();

    void Hide()
    {
        Fade.Alpha = 0;
        Fade.TakesPointer = false;
    }
}
