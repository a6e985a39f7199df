/*
 * Holds the three tabs and keeps one of them active. A tap on another tab goes through OnClickTab,
 * which switches with SetTabUI and then updates with Redraw; a tap on the current tab just updates
 * it. SetTabUI doesn't redraw, so other callers have to call Redraw themselves. CurrentTabIndex is
 * the state that these methods share.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>The screen for players without a team: three tabs to join, find or found one.</summary>
sealed class SoloUI : Component
{
    public enum TabIndex { Join, Search, Create }

    readonly TeamListUI joinUI;
    readonly TeamSearchUI searchUI;
    readonly TeamCreateUI createUI;
    readonly Toggle[] buttons;

    public SoloUI(SceneObject on)
    {
        on.Put(new("solo") { this }, 0, 0, Canvas.Width, Canvas.Height);
        (joinUI, searchUI, createUI) = (new(Owner), new(Owner), new(Owner));
        var group = Owner.Put(new("groups") { new ToggleGroup() }, 0, 120, Canvas.Width, 68);
        // The order must be that of TabIndex, whose values serve as indices into this array.
        buttons =
        [
            group.GroupButton("btnJoin", "Join", "ic_users", 14, isOn => OnClickTab(TabIndex.Join, isOn)),
            group.GroupButton("btnSearch", "Search", "ic_search", 222, isOn => OnClickTab(TabIndex.Search, isOn)),
            group.GroupButton("btnCreate", "Create", "ic_plus", 430, isOn => OnClickTab(TabIndex.Create, isOn)),
        ];
        foreach (var button in buttons) button.TappedAgain = OnClickAgain;
        SetTabUI(TabIndex.Join);
    }

    public TabIndex CurrentTabIndex { get; private set; }

    public SceneObject JoinButton => buttons[(int)TabIndex.Join].Owner;

    void OnClickTab(TabIndex tabIndex, bool isOn)
    {
        // Skips the button that is being switched off, and the tab that is already current.
        if (!isOn || tabIndex == CurrentTabIndex) return;
        KzSoundHelper.Play("trovan_button_click");
        SetTabUI(tabIndex);
        Redraw();
    }

    void OnClickAgain()
    {
        KzSoundHelper.Play("trovan_button_click");
        Redraw();
    }

    public void SetTabUI(TabIndex tabIndex)
    {
        // Set before the button's value: if that change calls OnClickTab, the tab is already the
        // current one, and there's neither a second sound nor a second update.
        CurrentTabIndex = tabIndex;
        buttons[(int)tabIndex].Value = true;
        (joinUI.Owner.Active, searchUI.Owner.Active, createUI.Owner.Active) =
            (tabIndex == TabIndex.Join, tabIndex == TabIndex.Search, tabIndex == TabIndex.Create);
    }

    /// <summary>Updates the current tab.</summary>
    public void Redraw()
    {
        // The hidden tabs aren't updated. They catch up when they're chosen, since OnClickTab
        // redraws after it switches.
        switch (CurrentTabIndex)
        {
            case TabIndex.Join: joinUI.Redraw(); break;
            case TabIndex.Search: searchUI.Redraw(); break;
            case TabIndex.Create: createUI.Redraw(); break;
        }
    }

    /// <summary>Clears what the last player has typed and found.</summary>
    public void Reset()
    {
        searchUI.Reset();
        createUI.Reset();
    }
}
