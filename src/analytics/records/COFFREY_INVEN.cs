namespace Zephra;

/// <summary>The items that the business log knows. It stores their names.</summary>
public enum COFFREY_INVEN
{
    coin,
    hammer,
    doubleball,
    thunder,
    laser,
    undo,
    bubbleball,
    flameball,
    trioball,
    removeghost,
    add5ball,
    allballskin,
    RemoveAds,
}
