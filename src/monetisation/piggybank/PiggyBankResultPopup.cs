/*
 * Plays back a change that has already happened: CollectStars has filled the bank and kept the
 * number of stars and the rubies from before. Fill shows the old state, hides the moving parts by
 * scaling them to zero and starts Animate without waiting for it. Animate lets the bank and the
 * rubies appear, drops the rubies, switches the bank to its new state and closes the popup.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Shows after a level how the rubies for new stars drop into the bank. It closes by itself.</summary>
public sealed class PiggyBankResultPopup : BasePopupHandler
{
    const float Ground = 743, BankScale = 1.45f, RubySize = 84;

    /// <summary>Where the rubies begin to fall, relative to the middle of the screen, for no, one, two and three rubies.</summary>
    static readonly Vector2[][] rubyPlaces = [[], [new(0, 240)], [new(-80, 240), new(80, 240)],
        [new(-120, 195), new(0, 285), new(120, 195)]];

    readonly PiggyBankView bank;
    readonly SceneObject[] rubies;
    readonly Label count, added;

    public PiggyBankResultPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        bank = new(body, Ground, BankScale, hasCloud: true);
        // As many rubies as the last entry of rubyPlaces has, which is three. CollectStars caps
        // the stars at three too, so the loops over stars stay within both arrays.
        rubies = [.. rubyPlaces[^1].Select(_ => body.Picture("icon_ruby", 278, 526, RubySize, RubySize).Owner)];
        var pill = body.Panel("ui_pill", 222, 808, 196, 64);
        pill.Picture("icon_ruby", -30, -7, 77, 77);
        count = pill.Text("", 50, 0, 136, 62, 40, Tone.Ink);
        added = body.Text("", 430, 810, 140, 60, 46, Tone.Gold, align: 0);
        added.Color = Tone.Gold.Base;
    }

    public static bool CanShowPopup => PiggyBankManager.CanShow && PiggyBankManager.PiggyStarCount > 0;

    public static Task Open() => Open<PiggyBankResultPopup>();

    /// <summary>The rubies that lie around a bank with many rubies.</summary>
    IEnumerable<SceneObject> Piles => bank.Hoards.Concat(bank.Heaps);

    protected override void Fill(object? param)
    {
        bank.Show(PiggyBankManager.PrevCoin);
        // A bank that is full now says FULL from the start.
        ShowCount(PiggyBankManager.IsFull ? PiggyBankManager.GetCoin() : PiggyBankManager.PrevCoin);
        bank.Bank.Scale = added.Owner.Scale = default;
        foreach (var ruby in rubies.Concat(Piles)) ruby.Scale = default;
        Animate(PiggyBankManager.PiggyStarCount, PiggyBankManager.PrevCoin, PiggyBankManager.GetCoin()).Forget();
    }

    void ShowCount(int coins)
    {
        if (coins >= PiggyBankManager.MaxCoin) count.Say("FULL");
        else count.SetNumber(coins);
    }

    async Task Animate(int stars, int before, int now)
    {
        bool wasFull = before >= PiggyBankManager.MaxCoin;
        await After.Seconds(0.1, Leaving);
        await bank.Bank.ScaleTo(1, 0.2f).Ease(Ease.OutBack).Done(Leaving);
        await After.Seconds(0.15, Leaving);
        for (int i = 0; i < stars; i++)
        {
            // Turns a place relative to the middle of the screen into an offset from the top left
            // corner, with y pointing up: (0, 240) becomes half the width and 240 minus half the
            // height.
            rubies[i].Offset = rubyPlaces[stars][i] - new Vector2(0, Canvas.Height / 2) + new Vector2(Canvas.Width / 2, 0);
            await rubies[i].ScaleTo(1.2f, 0.2f).Ease(Ease.OutBack).Done(Leaving);
        }
        await After.Seconds(0.15, Leaving);
        // Runs alongside the drops. With three stars it counts for 0.9 seconds, while the last
        // ruby starts after 0.5 and lands at about 0.65.
        if (!wasFull) _ = Tween.Count(before, now, stars * 0.3f, ShowCount).On(this);
        await Task.WhenAll(Enumerable.Range(0, stars).Select(i => Drop(rubies[i], i * 0.25f)));
        bank.Show(now);
        if (!wasFull)
        {
            // The real gain, which the limit may cut: three stars at 20 rubies bring only 10 to an
            // ordinary bank that holds 640.
            added.Text = $"+{now - before}";
            _ = added.Owner.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        }
        // Scales up all the piles, but the hoards are active only if bank.Show found the bank
        // full.
        if (PiggyBankManager.CanBuy) await PopUpPiles();
        await After.Seconds(1, Leaving);
        ClosePopup();
    }

    async Task Drop(SceneObject ruby, float delay)
    {
        await After.Seconds(delay, Leaving);
        // Not awaited, so that the ruby shrinks while it moves into the slot.
        _ = ruby.ScaleTo(0, 0.15f).Ease(Ease.InBack);
        await ruby.MoveInWorldTo(bank.Slot, 0.15f).Ease(Ease.InBack).Done(Leaving);
        KzSoundHelper.Play("coin_get");
        await bank.Bank.PunchScale(0.1f, 0.15f).Done(Leaving);
    }

    async Task PopUpPiles()
    {
        foreach (var pile in Piles) _ = pile.ScaleTo(1, 0.15f).Ease(Ease.OutBack);
        await After.Seconds(0.15, Leaving);
    }
}
