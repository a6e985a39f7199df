/*
 * Announces the star league's prizes, with amounts read from the reward list while the popup is
 * built; filling it calls SetPopupIndex, however it was opened.
 */
namespace Zephra;

public sealed class StarLeagueAlarmPopup : LeagueAlarmPopup
{
    public StarLeagueAlarmPopup() : base(LeagueLook.Star, "img_starleague_prizes", 296, 660, 408)
    {
        Body.Text("Collect stars and get great rewards!", 84, 368, 472, 42, 22);
        ShowPrizes(place => StarLeagueManager.rewardList[place].Count);
        // Places are indexes from 0, so 3 is fourth place, whose reward count stands for the whole
        // range 4 – 6. The range text and picture are fixed here and don't follow changes in the
        // list.
        Prize(96, "4 – 6", "icon_hammer", place: 3);
        Prize(326, "7 – 10", "icon_thunder", place: 6);
        Body.MainButton("btnContinue", "CONTINUE", 786, _ => Answer());
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<StarLeagueAlarmPopup>();

    protected override void Fill(object? param) => StarLeagueManager.SetPopupIndex();

    void Prize(float x, string places, string sprite, int place)
    {
        var well = Body.Panel("ui_well", x, 678, 218, 76);
        var range = well.Text("", 8, 16, 100, 44, 25);
        range.Color = Tone.SecondText;
        range.Text = places;
        well.Picture(sprite, 103, 9, 58, 58);
        well.Text("", 164, 16, 50, 44, 23, align: 0).Text = $"x{StarLeagueManager.rewardList[place].Count}";
    }
}
