namespace Zephra;

/// <summary>Tells the player of a problem outside of the game. The player can only close the popup.</summary>
public abstract class NoticePopup : BasePopupHandler
{
    protected NoticePopup(string message = "")
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(312, 486, "SORRY!");
        body.CloseButton(312, _ => Answer());
        body.BecalmedKite(366, 488);
        Message = body.Text(message, 96, 532, 448, 104, 24);
        body.MainButton("btnOk", "OK", 650, _ => Answer(), height: 108);
    }

    protected Label Message { get; }
}
