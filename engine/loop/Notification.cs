namespace Zephra.Engine;

/// <summary>
/// A notification on the desktop, outside of the game's window. Its picture and the picture's background are given by the names of sprites.
/// </summary>
public sealed record Notification(string Title, string Text, bool HasSound = false, string? Picture = null, string? Background = null);
