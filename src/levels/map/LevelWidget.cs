namespace Zephra;

/// <summary>A level on the map: its number, the player's stars, and the path to the next level.</summary>
public sealed class LevelWidget : Component
{
    public const float Width = 124, Height = 130;

    /// <summary>The number of levels in a row of the map.</summary>
    public const int Columns = 5;

    const float Side = 102, MiddleX = Width / 2, MiddleY = Height / 2, LockedAlpha = 0.55f, LockedArrowAlpha = 0.5f;
    const float LongNumber = 999;

    static readonly (float X, float Y, float Turn)[] starPlaces = [(-27, 28, 10), (0, 33, 0), (27, 28, -10)];

    readonly Button button;
    readonly Picture imageBg, imageBadge, imageNext;
    readonly Picture[] stars;
    readonly Label textLevel;
    readonly SceneObject veil, goLock, goRuby, goReward;
    int levelIndex;

    public LevelWidget()
    {
        new SceneObject(nameof(LevelWidget), Width, Height).Add(this);
        imageNext = Middle("img_next", 0, 0, 24, 28);
        button = Owner.PictureButton("level", "btn_level", MiddleX - Side / 2, MiddleY - Side / 2, Side, Side, _ => OnClickLevelWidget());
        button.GreysOut = false;
        imageBg = button.Get<Picture>()!;
        veil = Middle("btn_level_lock", 0, 0, Side, Side).Owner;
        textLevel = Owner.Text("", 0, MiddleY - 36, Width, 50, 40);
        stars = [.. starPlaces.Select(place => Middle("img_star_on", place.X, place.Y, 33.6f, 33.6f))];
        for (int i = 0; i < stars.Length; i++) stars[i].Owner.Rotation = starPlaces[i].Turn;
        goRuby = Middle("icon_ruby", -36, -36, 38, 38).Owner;
        var padlock = Middle("ic_lock", 0, 27, 35.5f, 35.5f);
        padlock.Color = padlock.Color.WithAlpha(204);
        goLock = padlock.Owner;
        goReward = Middle("reward_gems", 0, 32, 48, 48).Owner;
        imageBadge = Middle("badge_hard", 36, -36, 39, 39);
    }

    /// <summary>Adds a picture. Its centre is `x` to the right of the widget's centre, and `y` below it.</summary>
    Picture Middle(string sprite, float x, float y, float width, float height) =>
        Owner.Picture(sprite, MiddleX + x - width / 2, MiddleY + y - height / 2, width, height);

    /// <summary>
    /// Whether the player can play the level. While an extreme level is open, it has to be played before the next main level.
    /// </summary>
    static bool IsOpen(int levelIndex)
    {
        int reached = Root.Data.gameData.record.currentLevelIndex;
        return CheatManager.CanOpenLevel(levelIndex + 1, ExtremeLevelManager.IsExtremeLevel ? reached - 1 : reached);
    }

    public void Init(LevelRecordData level)
    {
        levelIndex = level.index;
        bool isOpen = IsOpen(levelIndex), hasReward = level is { reward: > 0, record.isClear: false };
        button.Interactable = isOpen;
        SetLevelType(level.type, isOpen);
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].Owner.Active = isOpen;
            stars[i].Name = i < level.record.starCount ? "img_star_on" : "img_star_off";
        }
        veil.Active = !isOpen;
        goRuby.Active = isOpen && hasReward;
        goLock.Active = !isOpen && !hasReward;
        goReward.Active = !isOpen && hasReward;
        SetImageNext(isOpen);
    }

    void SetLevelType(LevelType type, bool isOpen)
    {
        var (face, badge, tone) = type switch
        {
            LevelType.HARD => ("btn_level_hard", "badge_hard", Tone.Vermilion),
            LevelType.SUPERHARD => ("btn_level_superhard", "badge_superhard", Tone.Violet),
            _ => ("btn_level", null, Tone.Azure),
        };
        (imageBg.Name, imageBadge.Name) = (face, badge);
        textLevel.Style = tone.Letters(levelIndex < LongNumber ? 40 : 32);
        textLevel.Alpha = isOpen ? 1 : LockedAlpha;
        textLevel.SetNumber(levelIndex + 1);
    }

    /// <summary>
    /// Places the arrow to the next level. The path winds down the map: to the right in even rows, to the left in odd ones.
    /// </summary>
    void SetImageNext(bool isOpen)
    {
        var (row, column) = Math.DivRem(levelIndex, Columns);
        var arrow = imageNext.Owner;
        arrow.Active = levelIndex + 1 < Root.Data.pack.levelRecords.Count;
        var (right, up, turn) = column == Columns - 1 ? (0, -64, 90) : row % 2 == 0 ? (64, 2, 180) : (-64, 2, 0);
        arrow.Offset = new(MiddleX + right, up - MiddleY);
        arrow.Rotation = turn;
        imageNext.Color = imageNext.Color.WithAlpha((byte)(255 * (isOpen ? 1 : LockedArrowAlpha)));
    }

    void OnClickLevelWidget()
    {
        KzSoundHelper.Play("btn");
        LevelRoot.Play(levelIndex).Forget();
    }
}
