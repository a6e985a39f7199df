/*
 * Shows the logged-in account and asks before signing out. Fill draws the card anew; its close and
 * CANCEL buttons answer without a value, while SIGN OUT runs SignOut, which closes the popup with
 * true.
 */
namespace Zephra;

/// <summary>Asks whether the player wants to sign out. Returns whether they have.</summary>
public sealed class DatasyncSignOutPopup : BasePopupHandler<bool>
{
    const float CardTop = 261;

    readonly SceneObject body;

    public DatasyncSignOutPopup() => body = Look.Popup(this, _ => Answer());

    public static Task<bool> Open() => Open<DatasyncSignOutPopup>();

    protected override void Fill(object? param)
    {
        var type = KaironHelper.LoggedInType;
        body.Clear();
        body.Card(CardTop, 616, "SIGN OUT?");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_datasync_signout", 120, 330, 400, 230);
        body.Text("Your game stays here.\nSign in again whenever you like!", 96, 563, 448, 72, 24);
        var row = body.Panel("ui_well", 96, 647, 448, 70);
        row.Picture(SocialMark.IconOf(type), 23, 9, 50, 50);
        var account = KaironHelper.GetLoginBridge(type);
        // With a name, the second line is the e-mail or, if that's null, the network's name.
        // Without an account or a name, the network's name stands alone in larger type.
        if (account?.DisplayName is { } name)
        {
            row.PlayerText(name, 86, 6, 300, 36, 23);
            row.PlayerText(account.Email ?? SocialMark.NameOf(type), 86, 36, 300, 26, 16).Color = Tone.SecondText;
        }
        else row.Text(SocialMark.NameOf(type), 86, 12, 290, 44, 24, align: 0);
        row.Picture("ui_ok", 393, 14, 41, 41);
        body.Button("btnCancel", "CANCEL", 96, 741, 216, 96, 31, Tone.Leaf, _ => Answer());
        body.Button("btnSignOut", "SIGN OUT", 328, 741, 216, 96, 31, Tone.Vermilion, _ => Press(SignOut)).CostsSomething = true;
    }

    async Task SignOut()
    {
        // Returns before the logout when offline, so the player stays signed in and this popup
        // isn't answered with true.
        if (!GlobalNetworkChecker.IsReachable)
        {
            await ConnectedFailPopup.Open();
            return;
        }
        KaironHelper.SocialLogout();
        ClosePopup(true);
    }
}
