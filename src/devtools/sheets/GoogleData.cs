namespace Zephra;

/// <summary>The answer of the spreadsheet service.</summary>
public sealed record GoogleData(string value);
