/*
 * A tap raises the shared event, then asks the swiper to move; the swiper in turn calls Initialize
 * at set-up and ToggleTabButton when its current tab changes.
 */
namespace Zephra;

/// <summary>A button of a tab bar. Subclasses define how the active one looks.</summary>
public abstract class TabButton : Button
{
    protected TabButton() => Tapped = _ => OnClickTab();

    public static event Action<TabType>? OnClickTabButton;

    /// <summary>The swiper that the button controls, and the tab that it opens.</summary>
    public abstract TabSwiperType TabSwiperType { get; }
    public abstract TabType TabType { get; }

    protected int Index { get; private set; }
    protected TabSwiper ParentTabSwiper { get; private set; } = null!;

    public virtual void Initialize(int index, TabSwiper parentTabSwiper)
    {
        (Index, ParentTabSwiper) = (index, parentTabSwiper);
        Owner.Anchors = Anchors.At(0, 0);
        Owner.Pivot = default;
    }

    public virtual void OnClickTab()
    {
        // Raised before the move begins, and also when the tab is already the current one.
        OnClickTabButton.Call(TabType);
        var swiper = TabSwiper.GetTabSwiper(TabSwiperType) ?? throw new InvalidOperationException($"There is no {TabSwiperType} swiper");
        swiper.GoToTab(TabType, true).Forget();
    }

    public virtual void ToggleTabButton(int activeButtonIndex)
    {
        Owner.Offset = new(GetButtonPositionX(activeButtonIndex), 0);
        Owner.Width = GetButtonWidth(activeButtonIndex);
    }

    protected virtual float GetButtonWidth(int activeButtonIndex) => ParentTabSwiper.TabSize.X / ParentTabSwiper.ActiveTabCount;

    /// <summary>
    /// Assumes that the buttons further left are as wide as this one: with three tabs on 720 units,
    /// index 2 starts at 480. Subclasses with unequal widths must override this too.
    /// </summary>
    protected virtual float GetButtonPositionX(int activeButtonIndex) => GetButtonWidth(activeButtonIndex) * Index;
}
