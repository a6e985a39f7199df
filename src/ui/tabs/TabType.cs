namespace Zephra;

/// Names a page of a tab swiper; every swiper has kinds of its own.
public class TabType(int val, string name) : EnumAlt<TabType>(val, name);

/// Names a tab swiper, so that buttons and other screens find it.
public class TabSwiperType(int val, string name) : EnumAlt<TabSwiperType>(val, name);
