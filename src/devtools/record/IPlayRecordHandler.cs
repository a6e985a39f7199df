namespace Zephra;

public interface IPlayRecordHandler
{
    /// <summary>Returns the id of the spreadsheet document to which rows are written.</summary>
    string GetGoogleSheetId();
}
