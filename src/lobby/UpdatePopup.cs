namespace Zephra;

/// Tells once what this version has brought.
public sealed class UpdatePopup : BasePopupHandler
{
    /// Of the last notice that the player has seen.
    const string UPDATE_NUM = "UPDATE_NUMBER";

    /// What earlier versions called it.
    const string OldKey = "UPDATE_NUM";

    /// Rises with every notice.
    const int UPDATE_COUNT = 99;

    const int AddedNewLevel = 120;

    const float CardTop = 302;

    public UpdatePopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(CardTop, 534, "WHAT’S NEW?");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_newlevels", 120, 371, 400, 230);
        body.Text("", 96, 606, 448, 48, 32).Say(new("- {0} new levels!", AddedNewLevel));
        body.MainButton("btnOk", "OK", 676, _ => Answer());
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<UpdatePopup>();

    /// True once a notice: it counts as seen from now on.
    public static bool CheckUpdatePopup()
    {
        Preferences.Delete(OldKey);
        if (Preferences.GetInt(UPDATE_NUM) >= UPDATE_COUNT) return false;
        PrefsHelper.SetInt(UPDATE_NUM, UPDATE_COUNT);
        return true;
    }
}
