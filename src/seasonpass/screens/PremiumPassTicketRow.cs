namespace Zephra;

/// <summary>The row above the steps that names the free and the premium side. A tap on the premium ticket offers the pass.</summary>
public sealed class PremiumPassTicketRow : Component
{
    readonly StepBackground background = new();
    readonly Picture freeTicket;
    readonly Label freeText;
    readonly Button premiumTicket;

    public PremiumPassTicketRow(PremiumPassPopup popup)
    {
        new SceneObject(nameof(PremiumPassTicketRow), Canvas.Width, PremiumPassPopup.TicketLineHeight) { background, this };
        freeTicket = Owner.Picture("img_ticket_free", 50, 19, 216, 81);
        freeText = Owner.Text("FREE", 118, 36, 126, 44, 24);
        premiumTicket = Owner.PictureButton("premiumTicket", "img_ticket_premium", 374, 19, 216, 81, _ => popup.Buy().Forget());
        premiumTicket.GreysOut = false;
        premiumTicket.Owner.Text("PREMIUM", 68, 17, 126, 44, 24, Tone.Violet);
    }

    public void Show(PremiumPassTheme theme, bool isPremium)
    {
        background.Show(theme, 0, isOpen: true);
        freeTicket.Name = theme.FreeTicket;
        freeText.Style = theme.FreeTicketTone.Letters(freeText.Style.Size);
        premiumTicket.Interactable = !isPremium;
    }
}
