namespace Zephra;

public interface IPlayRecordHandler
{
    /// <summary>The id of the document to which rows are written.</summary>
    string GetGoogleSheetId();
}
