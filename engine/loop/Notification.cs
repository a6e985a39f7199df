namespace Zephra.Engine;

/// <summary>What the desktop shows outside of the window. The picture is a sprite's name.</summary>
public sealed record Notification(string Title, string Text, bool HasSound = false, string? Picture = null, string? Background = null);
