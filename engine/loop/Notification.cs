namespace Zephra.Engine;

/// <summary>A notification that the desktop shows outside of the window. The picture and the background are names of sprites.</summary>
public sealed record Notification(string Title, string Text, bool HasSound = false, string? Picture = null, string? Background = null);
