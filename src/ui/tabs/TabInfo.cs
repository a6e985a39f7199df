namespace Zephra;

/// <summary>A tab of a swiper with its position, counted from the left, and its button.</summary>
public sealed class TabInfo(int index, Tab tab, TabButton? button)
{
    public int Index => index;
    public Tab Tab => tab;
    public TabButton? Button => button;

    /// <summary>Whether the tab is in view: between the calls of <see cref="Tab.OnWillLoad"/> and <see cref="Tab.OnDidUnload"/>.</summary>
    internal bool IsVisible { get; set; }
}
