namespace Zephra;

/// <summary>How popups and buttons dress a kind of level. Without a title it needs no naming.</summary>
public sealed record LevelLook(string Title, string Face, string? Badge, Tone Tone);
