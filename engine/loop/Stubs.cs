namespace Zephra.Engine;
static class Physics { public static void Step() {} public static void Reset() {} }
static class Tween { public static void Advance() {} public static void Reset() {} }
