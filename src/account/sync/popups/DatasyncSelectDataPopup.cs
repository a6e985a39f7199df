/*
 * Shows two saves side by side and returns which one the player keeps. Open passes both saves to
 * the popup, and Fill turns each into a Side with its texts and pictures. Compare draws the first
 * question, where a KEEP button leads to Confirm, which draws the second one on the same body.
 * Only the REPLACE button there answers with the side's Choice, which Open translates into a
 * result; leaving without a choice gives None.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Asks the player which of two saves to keep, and asks again before the other one is deleted.</summary>
public sealed class DatasyncSelectDataPopup : BasePopupHandler<string>
{
    /// <summary>One of the two cards: the save, the counts in which it differs, and the card's texts and pictures.</summary>
    sealed record Side(SavedGame Game, (string Picture, int Count)[] Counts, string Choice, string Button, string Name,
        string Picture, string Head, Tone Tone);

    const float CompareTop = 214, ConfirmTop = 270;

    readonly SceneObject body;

    /// <summary>Whether Escape closes the popup. It does so only at the second question.</summary>
    bool canClose;

    public DatasyncSelectDataPopup() => body = Look.Popup(this, _ => OnEscape());

    public static async Task<ResolveDataConflictResult> Open(SavedGame device, SavedGame server)
    {
        string? choice = await Open<DatasyncSelectDataPopup>((device, server));
        // Leaving without a choice also cancels the current sign-in, and DatasyncPopup shows no
        // error for a cancelled one.
        if (choice == null) DatasyncPopup.GiveUp();
        return choice switch
        {
            "local" => ResolveDataConflictResult.SelectClient,
            "server" => ResolveDataConflictResult.SelectServer,
            _ => ResolveDataConflictResult.None,
        };
    }

    /// <summary>
    /// The parameter is a pair of saves, or an array with the records of progress and wallet: first the server's, then this computer's.
    /// </summary>
    protected override void Fill(object? param)
    {
        // The array has the server's records first, but the pair has this computer's save first,
        // so the order is swapped here. A parameter that isn't an array of exactly four must be
        // the pair.
        var (device, server) = param is object?[] and [var theirs, var theirWallet, var own, var ownWallet]
            ? (SavedGame.Of(own, ownWallet), SavedGame.Of(theirs, theirWallet)) : Needed<(SavedGame, SavedGame)>(param);
        // The words "local" and "server" must match those in Open's switch; any other would count
        // as no choice.
        Compare(
            new(device, device.Telling(server), "local", "btnDevice", "This device", "img_datasync_device", "ui_head_azure", Tone.Azure),
            new(server, server.Telling(device), "server", "btnServer", "Server", "img_datasync_server", "ui_head_violet", Tone.Violet));
    }

    public override void OnEscape()
    {
        if (canClose) base.OnEscape();
    }

    void Compare(Side device, Side server)
    {
        // Escape does nothing at this question, but the close button still answers without a
        // choice.
        canClose = false;
        body.Clear();
        body.Card(CompareTop, 710, "WHICH GAME?");
        body.CloseButton(CompareTop, _ => Answer());
        body.Text("We found two games of yours.\nWhich one do you want to keep?", 96, 286, 448, 72, 24);
        Column(device, server, 96);
        Column(server, device, 326);
    }

    void Column(Side side, Side other, float x)
    {
        var card = body.Panel(side.Head, x, 372, 218, 512);
        card.Text(side.Name, 12, 4, 194, 42, 23, side.Tone);
        card.Picture(side.Picture, 35, 52, 147, 120);
        card.Text("", 18, 168, 182, 52, 38).Say(side.Game.LevelName);
        foreach (var (i, count) in side.Counts.Index())
        {
            // Telling returns at most two counts, so the wells start at 223 and 275. The second
            // ends at 321, just above the time at 330.
            float top = 223 + i * 52;
            card.Panel("ui_well", 16, top, 186, 46);
            Count(card, count, 27, top + 6, 34, card.Text("", 67, top + 1, 98, 44, 24));
        }
        if (side.Game.WhenPlayed is { } when)
        {
            card.Text("Last played", 10, 330, 198, 28, 18).Color = Tone.SecondText;
            card.Text("", 10, 354, 198, 32, 21).Say(when);
        }
        card.Button(side.Button, "KEEP", 16, 406, 186, 80, 28, Tone.Azure, _ => Press(() => Confirm(side, other)));
    }

    static void Count(SceneObject on, (string Picture, int Count) what, float x, float y, float size, Label number)
    {
        var icon = on.Picture(what.Picture, x, y, size, size);
        icon.FitSize();
        // Scales the longer side to the given size and keeps the proportions: at size 34, a
        // picture of 80 by 40 becomes 34 by 17.
        icon.Owner.Size *= size / Math.Max(icon.Owner.Width, icon.Owner.Height);
        number.SetNumber(what.Count);
        if (what.Picture == "icon_ruby") number.Color = Tone.Ruby.Shade;
    }

    void Confirm(Side side, Side other)
    {
        canClose = true;
        body.Clear();
        body.Card(ConfirmTop, 732, "ARE YOU SURE?", 37);
        body.CloseButton(ConfirmTop, _ => Answer());
        body.Text("You keep this game:", 96, 382, 448, 36, 23);
        Row(side, "img_board_yellow", 426, Tone.OnYellow).Picture("ui_ok", 408, -14, 53, 53);
        body.Text("This one will be gone for good:", 96, 616, 448, 36, 23).Color = Tone.Vermilion.Shade;
        // Parts without a label, such as pictures, give null here, which differs from the color,
        // so they fade too.
        foreach (var part in Row(other, "ui_well", 660, Tone.SecondText).Children)
            if (part.Get<Label>()?.Color != Tone.SecondText) part.Add(new Fade(0.62f)); // the small texts are pale already
        body.Picture("ui_badge", 508, 648, 44, 44).Owner.Picture("ic_trash", 10, 9, 24, 24);
        body.Button("btnCancel", "CANCEL", 96, 866, 216, 96, 31, Tone.Leaf, _ => Answer());
        body.Button("btnConfirm", "REPLACE", 328, 866, 216, 96, 31, Tone.Vermilion, _ => Answer(side.Choice)).CostsSomething = true;
    }

    /// <summary>
    /// Returns the row's panel, so that Confirm can add the check mark to one row and fade the
    /// parts of the other.
    /// </summary>
    SceneObject Row(Side side, string board, float y, SKColor small)
    {
        var row = body.Panel(board, 96, y, 448, 132);
        row.Picture(side.Picture, 17, 23, 106, 86);
        row.Text(side.Name, 140, 16, 288, 32, 21, align: 0).Color = small;
        row.Text("", 140, 42, 170, 44, 30, align: 0).Say(side.Game.LevelName);
        if (side.Game.WhenPlayed is { } when)
        {
            var label = row.Text("", 278, 50, 150, 32, 18, align: 1);
            label.Say(when);
            label.Color = small;
        }
        // The first number spans 171 to 231 and the second icon starts at 234. The second number
        // may be 120 wide, as nothing follows it.
        foreach (var (i, count) in side.Counts.Index())
            Count(row, count, 138 + i * 96, 86, 28, row.Text("", 171 + i * 96, 84, 60 + i * 60, 34, 20, align: 0));
        return row;
    }
}
