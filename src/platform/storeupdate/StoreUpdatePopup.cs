/*
 * Builds the update popup with empty texts in its constructor; Fill then writes them from
 * StoreUpdateChecker.VersionSuggestion and decides whether the player may close it. That decision
 * is kept in the close button's Active state, which OnEscape reads too.
 */
namespace Zephra;

/// <summary>Asks the player to get a newer version. It stays open while they're in the browser.</summary>
public sealed class StoreUpdatePopup : BasePopupHandler
{
    const float CardTop = 300;

    readonly SceneObject btnClose;
    readonly Label headline, message;

    public StoreUpdatePopup()
    {
        var body = Look.Popup(this);
        body.Card(CardTop, 598, "NEW VERSION");
        btnClose = body.CloseButton(CardTop, _ => Answer()).Owner;
        body.Picture("img_update", 120, 369, 400, 230);
        headline = body.Text("", 96, 604, 448, 40, 27);
        message = body.Text("", 96, 642, 448, 64, 22);
        message.Color = Tone.SecondText;
        body.MainButton("btnOk", "UPDATE", 738, _ =>
        {
            KzSoundHelper.Play(ButtonSound);
            // StorePage is null unless the release service gave an absolute http or https address.
            if (StoreUpdateChecker.StorePage is { } page) Platform.Browse("coffrey", page.AbsoluteUri);
            else Coffrey.OpenStore();
        });
    }

    public static Task Open() => Open<StoreUpdatePopup>();

    /// <summary>Shows the studio's message. If the update is required, the popup has no close button.</summary>
    protected override void Fill(object? param)
    {
        var suggestion = StoreUpdateChecker.VersionSuggestion;
        // The priority is clamped, so 7 in the config also counts as MustImmediately, which is 5.
        // Without a suggestion this is false, and the popup can be closed.
        bool isNeeded = suggestion?.UpdatePriority == UpdatePriority.MustImmediately;
        headline.Say(isNeeded ? "Please update to play on!"
            : suggestion?.semanticVersion is { } version ? new Phrase("Version {0} has landed!", version) : "");
        message.Say(Phrase.Foreign(suggestion?.message ?? ""));
        btnClose.Active = !isNeeded;
    }

    protected override bool IsDestroyAfterClose => true;
    protected override string? EnterSound => null;
    protected override string? LeaveSound => null;

    public override void OnEscape()
    {
        // Without this condition, escape would reach the base handler even when the update is
        // required.
        if (btnClose.Active) base.OnEscape();
    }
}
