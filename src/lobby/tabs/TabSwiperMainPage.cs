namespace Zephra;

public sealed class TabSwiperMainPage(SceneObject pages, SceneObject bar) : TabSwiper(pages, bar)
{
    public override TabSwiperType TabSwiperType => CustomTabSwiperType.MainPage;
}
