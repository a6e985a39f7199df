namespace Zephra;

/// One page of a tab swiper. It is drawn from when the strip comes near, and takes input once the strip has arrived.
public abstract class Tab : Component
{
    public abstract TabType TabType { get; }

    public TabSwiper ParentTabSwiper { get; private set; } = null!;

    Fade Fade => field ??= FadeEffect.FadeOf(Owner);

    /// Each time the swiper is set up, whether the page will be looked at or not.
    public virtual void Initialize(TabSwiper parentTabSwiper)
    {
        ParentTabSwiper = parentTabSwiper;
        Hide();
    }

    public virtual void UnInitialize() { }

    /// Something that several tabs show has changed.
    public virtual void Refresh() { }

    /// The strip approaches: time to fetch what the page shows.
    public virtual void OnWillLoad() => Fade.Alpha = 1;

    /// The strip has arrived. The result is that of the move.
    public virtual Task<bool> OnDidLoad()
    {
        Fade.TakesPointer = true;
        return Task.FromResult(true);
    }

    /// The strip has gone on.
    public virtual void OnDidUnload() => Hide();

    void Hide()
    {
        Fade.Alpha = 0;
        Fade.TakesPointer = false;
    }
}
