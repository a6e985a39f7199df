/*
 * Builds the whole announcement in the constructor, from the look and the measures that the
 * derived class passes: rays, crest, card, and a podium with a picture and an empty number for
 * each step. The numbers stay empty until the derived class calls ShowPrizes.
 */
namespace Zephra;

/// <summary>Announces a new season of a league and shows its rewards.</summary>
public abstract class LeagueAlarmPopup : BasePopupHandler
{
    const float CrestHeight = 276;

    /// <summary>The pictures of the first three rewards on the podium.</summary>
    static readonly (int Rank, string Sprite, float X, float Y, float Width)[] steps =
        [(2, "img_coin_shop_50", 58, 61, 95), (3, "img_coin_shop_50", 300, 86, 84), (1, "img_coin_shop_150", 173, 26, 102)];

    /// <summary>
    /// Has the order of `steps`, not of the places: the first label belongs to place 2.
    /// </summary>
    readonly Label[] counts;

    protected LeagueAlarmPopup(LeagueLook look, string prizes, float cardTop, float cardHeight, float prizesTop)
    {
        var body = Body = Look.Popup(this, _ => Answer());
        Celebration.Rays(body, 320, 180, 1024);
        body.Picture(look.Crest, 0, 0, 0, 0).Stand(cardTop - 2, CrestHeight);
        body.Sparks((170, 90, 32), (474, 74, 26), (482, 206, 22), (166, 214, 19));
        body.Card(cardTop, cardHeight, look.Title, tone: look.Tone);
        var podium = body.Picture(prizes, 96, prizesTop, 448, 258).Owner;
        counts = [.. steps.Select(step =>
        {
            podium.Picture(step.Sprite, step.X, step.Y, step.Width, step.Width * 0.844f);
            // Half the pill's width is 40, so it's centred on the picture: for place 2, 58 + 47.5
            // - 40 = 65.5.
            return podium.Panel("ui_pill", step.X + step.Width / 2 - 40, step.Y + step.Width * 0.56f, 80, 32)
                .Text("", 6, 0, 68, 31, 20, Tone.Ink);
        })];
    }

    protected SceneObject Body { get; }

    /// <summary>Shows the rewards by place.</summary>
    protected void ShowPrizes(Func<int, int> countOf)
    {
        // Places count from 1 but `countOf` gets an index from 0: place 2 asks for countOf(1).
        for (int i = 0; i < steps.Length; i++) counts[i].SetNumber(countOf(steps[i].Rank - 1));
    }
}
