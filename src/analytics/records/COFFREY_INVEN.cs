namespace Zephra;

/// <summary>Goods that the business log knows by their names.</summary>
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
