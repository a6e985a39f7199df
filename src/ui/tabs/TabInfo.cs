namespace Zephra;

/// <summary>A tab of a swiper with its position, counted from the left, and its button.</summary>
public sealed class TabInfo(int index, Tab tab, TabButton? button)
{
    public int Index => index;
    public Tab Tab => tab;
    public TabButton? Button => button;

    /// <summary>Whether the tab was told that it's coming into view, and not yet that it has left.</summary>
    internal bool IsVisible { get; set; }
}
