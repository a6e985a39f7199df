/*
 * Hands pages and bar to TabSwiper and reports the type it was given.
 */
namespace Zephra;

public sealed class TabSwiperMainPage(TabSwiperType type, SceneObject pages, SceneObject bar) : TabSwiper(pages, bar)
{
    public override TabSwiperType TabSwiperType => type;
}
