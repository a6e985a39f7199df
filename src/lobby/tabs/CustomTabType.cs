/*
 * Declares the lobby's tabs and swipers as shared instances; TabButtonMainPage compares tabs with
 * them and builds icon names from their names, so a renamed tab needs a matching sprite.
 */
namespace Zephra;

/// <summary>The tabs of the lobby, from left to right.</summary>
public sealed class CustomTabType(int val, string name) : TabType(val, name)
{
    public static readonly CustomTabType
        Rank = new(0, "Rank"), Team = new(1, "Team"), Home = new(2, "Home"), Mode = new(3, "Mode"), Shop = new(4, "Shop");
}

public sealed class CustomTabSwiperType(int val, string name) : TabSwiperType(val, name)
{
    public static readonly CustomTabSwiperType MainPage = new(0, "MainPage"), GoldenCupPage = new(1, "GoldenCupPage");
}
