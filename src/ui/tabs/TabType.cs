namespace Zephra;

/// <summary>Identifies a tab of a swiper. Each swiper defines types of its own.</summary>
public class TabType(int val, string name) : EnumAlt<TabType>(val, name);

/// <summary>Identifies a tab swiper, so that buttons and other screens can find it.</summary>
public class TabSwiperType(int val, string name) : EnumAlt<TabSwiperType>(val, name);
