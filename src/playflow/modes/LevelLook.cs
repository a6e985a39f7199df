namespace Zephra;

/// <summary>The look of a kind of level in popups and on buttons. The title is empty for ordinary levels.</summary>
public sealed record LevelLook(string Title, string Face, string? Badge, Tone Tone);
