namespace Zephra;

/// The pause menu of a level.
public static class PlaySettingPopup
{
    /// Not while the level is decided.
    public static bool CanOpen { get; set; }
}
