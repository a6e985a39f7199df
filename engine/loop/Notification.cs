namespace Zephra.Engine;

/// <summary>A notification on the desktop, outside of the game's window. The picture is the name of a sprite.</summary>
public sealed record Notification(string Title, string Text, bool HasSound = false, string? Picture = null, string? Background = null);
