namespace Zephra;

/// <summary>The items in the business log (<see cref="CoffreyLogger"/>). The log contains these names.</summary>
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
