namespace Zephra;

public interface IPlayRecordHandler
{
    /// <summary>The document that takes the rows.</summary>
    string GetGoogleSheetId();
}
