namespace Zephra;

/// <summary>
/// Limits sounds that come in large numbers: when sixty balls break a board, many rubies fly, or somebody hammers on a button. Otherwise
/// they would drown out all other sounds.
/// </summary>
static class MassSounds
{
    static readonly string[] crowds =
        ["addball", "chain", "coin_get", "dynamite", "firecracker", "gold", "itembomb", "locker", "powerget", "ruby"];

    static readonly string[] buttons = ["btn", "Pellor_button_click", "tolvar_race_btn_click", "trovan_button_click"];

    public static void Register()
    {
        foreach (string clip in crowds) KzSoundHelper.SetMaxChannelForClip(clip, 3);
        foreach (string clip in buttons) KzSoundHelper.SetMaxChannelForClip(clip, 1);
    }
}
