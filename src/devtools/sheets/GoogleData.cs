namespace Zephra;

/// What a document of sheets answers.
public sealed record GoogleData(string value);
