namespace Zephra;

/// <summary>One page of a tab swiper. It is drawn from when the strip comes near, and takes input once the strip has arrived.</summary>
public abstract class Tab : Component
{
    public abstract TabType TabType { get; }

    public TabSwiper ParentTabSwiper { get; private set; } = null!;

    Fade Fade => field ??= FadeEffect.FadeOf(Owner);

    /// <summary>Each time the swiper is set up, whether the page will be looked at or not.</summary>
    public virtual void Initialize(TabSwiper parentTabSwiper)
    {
        ParentTabSwiper = parentTabSwiper;
        Hide();
    }

    public virtual void UnInitialize() { }

    /// <summary>Something that several tabs show has changed.</summary>
    public virtual void Refresh() { }

    /// <summary>The strip approaches: time to fetch what the page shows.</summary>
    public virtual void OnWillLoad() => Fade.Alpha = 1;

    /// <summary>The strip has arrived. The result is that of the move.</summary>
    public virtual Task<bool> OnDidLoad()
    {
        Fade.TakesPointer = true;
        return Task.FromResult(true);
    }

    /// <summary>The strip has gone on.</summary>
    public virtual void OnDidUnload() => Hide();

    void Hide()
    {
        Fade.Alpha = 0;
        Fade.TakesPointer = false;
    }
}
