namespace Zephra;

/// <summary>A page of a swiper, its place on the strip, counted from the left, and its button.</summary>
public sealed class TabInfo(int index, Tab tab, TabButton? button)
{
    public int Index => index;
    public Tab Tab => tab;
    public TabButton? Button => button;

    /// <summary>It has been told that it's coming into sight, and not yet that it's gone.</summary>
    internal bool IsVisible { get; set; }
}
