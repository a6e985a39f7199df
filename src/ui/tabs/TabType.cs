namespace Zephra;

/// <summary>Names a page of a tab swiper; every swiper has kinds of its own.</summary>
public class TabType(int val, string name) : EnumAlt<TabType>(val, name);

/// <summary>Names a tab swiper, so that buttons and other screens find it.</summary>
public class TabSwiperType(int val, string name) : EnumAlt<TabSwiperType>(val, name);
