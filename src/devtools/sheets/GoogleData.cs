namespace Zephra;

/// <summary>What a document of sheets answers.</summary>
public sealed record GoogleData(string value);
