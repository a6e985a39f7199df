namespace Zephra;

/// Help after many losses in a row.
public static class FailRush
{
    public static bool CanUseFailItem() => false;
}
