/*
 * Shows one level as a button with its number and the marks of its state. The constructor places
 * the parts for all states at once, and Set then switches, renames and resizes them. The same
 * widget serves one event after another, so Set must also undo what an earlier call left.
 */
namespace Zephra;

/// <summary>A level of a holiday: open, cleared or locked. Some levels have a reward.</summary>
public sealed class EventLevelWidget : Component
{
    public const float Width = 124;

    const float Side = 102, CurrentSide = 114, NumberSize = 40, CurrentNumberSize = 44, RewardSide = 58, LockSide = 35.5f,
        LockedAlpha = 0.55f;
    /// <summary>
    /// Out of 255: 40% for the arrow after a level that isn't cleared, even an open one, and 80%
    /// for the padlock.
    /// </summary>
    const byte LockedArrowAlpha = 102, LockAlpha = 204;

    readonly Button button;
    readonly Picture imageOpen, imageReward, imageNext;
    readonly PuddingAnimation2 puddingAnimation2;
    readonly SceneObject veil, goLock, goClear;
    readonly Label textLevel;
    readonly int index;

    public EventLevelWidget(SceneObject page, int index, float x, float y, Action tapped)
    {
        this.index = index;
        page.Put(new($"level {index + 1}") { this }, x, y, Width, Width);
        imageNext = Owner.Picture("img_next", Width - 12, Width / 2 - 14, 24, 28);
        imageNext.Owner.Rotation = 180;
        button = Owner.PictureButton("btnLevel", "btn_level", (Width - Side) / 2, (Width - Side) / 2, Side, Side, _ => tapped());
        // Set gives a locked level its own picture, veil and paler number instead.
        button.GreysOut = false;
        imageOpen = button.Get<Picture>()!;
        puddingAnimation2 = button.Owner.Add(new PuddingAnimation2());
        veil = Owner.Picture("btn_level_lock", (Width - Side) / 2, (Width - Side) / 2, Side, Side).Owner;
        textLevel = Owner.Text("", 0, 27, Width, 50, NumberSize);
        goClear = Owner.Picture("ui_ok", Width / 2 - 19.5f, 69, 39, 39).Owner;
        var padlock = Owner.Picture("ic_lock", (Width - LockSide) / 2, 71, LockSide, LockSide);
        padlock.Color = padlock.Color.WithAlpha(LockAlpha);
        goLock = padlock.Owner;
        imageReward = Owner.Picture("reward_gems", (Width - RewardSide) / 2 + 1, 65, RewardSide, RewardSide);
    }

    /// <summary>Shows the level's state. `next` is the index of the first level that isn't cleared.</summary>
    public void Set(EventInfo info, int next)
    {
        bool isOpen = CheatManager.CanOpenLevel(index + 1, next), isNext = index == next;
        // Read from the level itself, because `next` stops at the first gap: a cleared level
        // behind an uncleared one still shows as cleared.
        bool isClear = info.Levels.levelRecords[index].record.isClear;
        button.Interactable = isOpen;
        imageOpen.Name = isOpen ? EventManager.GetEventLevelWidgetIconName(info.Type) : "btn_level_superhard";
        float side = isNext ? CurrentSide : Side;
        // The larger button stays centred: its margin is (124 - 114) / 2 = 5 instead of 11.
        Owner.Put(button.Owner, (Width - side) / 2, (Width - side) / 2, side, side);
        puddingAnimation2.Enabled = isOpen && !isClear;
        textLevel.Style = (isOpen ? info.Tone : Tone.Violet).Letters(isNext ? CurrentNumberSize : NumberSize);
        textLevel.Alpha = isOpen ? 1 : LockedAlpha;
        textLevel.SetNumber(index + 1);
        goClear.Active = isClear;
        veil.Active = !isOpen;
        imageNext.Owner.Active = (index + 1) % EventLevelPage.Columns != 0;
        imageNext.Color = imageNext.Color.WithAlpha(isClear ? (byte)255 : LockedArrowAlpha);
        // Level 10 gives reward 2 and rest 0, so its picture's name ends in "_2"; level 7 has rest
        // 2 and no reward. A locked level with a reward shows that instead of the padlock, and
        // clearing the level hides it, fetched or not.
        var (reward, rest) = Math.DivRem(index + 1, EventManager.LevelsToReward);
        imageReward.Owner.Active = !isClear && rest == 0;
        goLock.Active = !isOpen && rest != 0;
        if (rest == 0) imageReward.Name = $"{EventManager.GetEventLevelWidgetRewardIconName(info.Type)}_{reward}";
    }
}
