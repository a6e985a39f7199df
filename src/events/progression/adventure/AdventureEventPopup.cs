/*
 * Builds one of several notices, chosen by the type of the parameter: a stage shows its unopened
 * chest, an enum value picks a message. Each goes through the base's Show, which clears the body,
 * reserves room for the rows of stages and returns where that room begins; the rows can only be
 * added after it.
 */
namespace Zephra;

public enum ADVENTUREEVENT_POPUP_TYPE { NONE = -1, START, CLEAR_01, CLEAR_02, END }

/// <summary>Tells the player what the weekend adventure is, that they have opened a chest, or that the adventure is over.</summary>
public sealed class AdventureEventPopup : EventNoticePopup
{
    const float RowHeight = 90, RowInterval = 98, WellSide = 60, WellInterval = 65;

    /// <summary>
    /// Gives true only if the player presses the button to play. CLEAR_02 and END have just an OK
    /// button, so they give false.
    /// </summary>
    public static Task<bool> Open(ADVENTUREEVENT_POPUP_TYPE type) => IsAccepted<AdventureEventPopup>(type);

    /// <summary>Shows what was in a chest that the player had reached but never opened.</summary>
    public static Task OpenChest(StageData stage) => Open<AdventureEventPopup>(stage);

    protected override void Fill(object? param)
    {
        if (param is StageData chest) ShowChest(chest);
        else SetPopup(Needed<ADVENTUREEVENT_POPUP_TYPE>(param));
    }

    void ShowChest(StageData stage)
    {
        // No end time is passed, so the button only closes the popup. The room fits exactly one
        // row.
        var (y, _) = Show("YOUR CHEST!", Tone.Gold, "img_adventure_stage", "You won it, but never opened it.\nHere's what was inside!",
            isWon: true, room: RowInterval);
        ShowStage(stage, y);
    }

    void SetPopup(ADVENTUREEVENT_POPUP_TYPE type)
    {
        switch (type)
        {
            case ADVENTUREEVENT_POPUP_TYPE.START:
                ShowStages("WEEKEND ADVENTURE", "img_adventure_popup", "Clear a path in one go\nand open its chest!",
                    CustomAdventureManager.Stages);
                break;
            case ADVENTUREEVENT_POPUP_TYPE.CLEAR_01:
                // Index 1 is the second stage, so the table needs at least two. Its row is the
                // only one shown.
                ShowStages("FIRST CHEST WON!", "img_adventure_stage", "The second path is longer,\nand its chest holds twice as much!",
                    [CustomAdventureManager.Stages[1]], isWon: true);
                break;
            case ADVENTUREEVENT_POPUP_TYPE.CLEAR_02:
                Show("WELL DONE!", Tone.Gold, "img_adventure_clear", "Both chests are yours.\nSee you next weekend!", isWon: true);
                break;
            case ADVENTUREEVENT_POPUP_TYPE.END:
                Show("WEEKEND ADVENTURE", Tone.Azure, "img_adventure_end", CustomAdventureManager.IsShow()
                    ? "The last adventure is over.\nA new one has begun!" : "This adventure is over.\nA new one starts on Saturday!");
                break;
            default:
                // NONE ends up here too, as it has no popup.
                throw new ArgumentOutOfRangeException(nameof(type), type, null);
        }
    }

    void ShowStages(Phrase title, string picture, Phrase text, IReadOnlyList<StageData> stages, bool isWon = false)
    {
        // The end time brings the countdown and the button to play. Two stages reserve 2 * 98 =
        // 196 units, and y starts at the upper edge of that room.
        var (y, _) = Show(title, isWon ? Tone.Gold : Tone.Azure, picture, text, CustomAdventureManager.EndTime, isWon,
            room: stages.Count * RowInterval);
        foreach (var stage in stages)
        {
            ShowStage(stage, y);
            y += RowInterval;
        }
    }

    /// <summary>Shows the number of walls in a stage, and the rewards behind them.</summary>
    void ShowStage(StageData stage, float y)
    {
        var row = Body.Panel("ui_row", 96, y, 448, RowHeight);
        row.Picture("img_adventure_wall", 11, 9, 33.5f, 63.7f);
        row.Text("", 50, 20, 44, 44, 26, align: 0).Text = $"×{stage.levelCount}";
        row.Picture("ic_next", 89, 31, 22, 22).Color = Tone.SecondText;
        foreach (var (i, reward) in stage.rewards.Index())
        {
            // Up to five wells fit in the row: the fifth ends at 118 + 4 * 65 + 60 = 438 of 448,
            // and a sixth would stick out.
            var well = row.Panel("ui_well", 118 + i * WellInterval, 11, WellSide, WellSide);
            float side = reward.IsCoins ? 40 : 48;
            well.Picture(reward.Picture, (WellSide - side) / 2 - 1, 2, side, side);
            well.Text("", 4, 34, WellSide - 8, 32, 19, Tone.Ink, align: 1).Text = $"{reward.count}";
        }
    }
}
