using System.Globalization;

namespace Zephra;

/// What the play page, the popups around a level and the events have in common.
public static class CommonFunc
{
    const float SecondsATurn = 10;

    // ---- Levels ----

    /// How logs name a level.
    public static string GetStageNameByLevel(LevelData level, GAME_MODE gameMode)
    {
        string path = gameMode switch
        {
            GAME_MODE.NORMAL => "000_NORMAL/000_NORMAL",
            GAME_MODE.VALENTINE => "005_SEASON/000_VALENTINE",
            GAME_MODE.EASTER => "005_SEASON/001_EASTER",
            GAME_MODE.MOTHERSDAY => "005_SEASON/002_MOTHERSDAY",
            GAME_MODE.FIREWORKS => "005_SEASON/003_FIREWORKS",
            GAME_MODE.SUMMER => "005_SEASON/004_SUMMER",
            GAME_MODE.HALLOWEEN => "005_SEASON/005_HALLOWEEN",
            GAME_MODE.THANKSGIVINGDAY => "005_SEASON/006_THANKSGIVINGDAY",
            GAME_MODE.CHRISTMAS => "005_SEASON/007_CHRISTMAS",
            GAME_MODE.EXTREMELEVEL => "999_CUSTOM/000_EXTREMELEVEL",
            GAME_MODE.WEEKEND => "002_WEEKEND/000_WEEKEND",
            GAME_MODE.CLASSIC => "ClassicMode",
            GAME_MODE.GOLDENCUP => $"003_LEAGUE/{GoldenCupManager.GetSeasonNumber():D3}_GOLDENCUP",
            _ => throw new ArgumentOutOfRangeException(nameof(gameMode), gameMode, null),
        };
        return gameMode == GAME_MODE.GOLDENCUP
            ? $"{path}/{GoldenCupManager.GetCurrentRoundIndex() + 1}@{level.author}_{level.index + 1}"
            : $"{path}/{level.index + 1}@{level.author}";
    }

    /// -1 is the main level that the player has come to. Otherwise it's a level of the current mode; the endless one has none to name.
    public static string GetStageNameByLevelIndex(int levelIndex)
    {
        var level = levelIndex == -1 ? Root.Data.PlayersLevel : MainPage.gameMode switch
        {
            GAME_MODE.EXTREMELEVEL => ExtremeLevelManager.GetExtremeLevelData(),
            GAME_MODE.GOLDENCUP => GoldenCupManager.GetCurrentLevelData(),
            _ => GetCurrGameModePack()?[levelIndex],
        };
        return level == null ? "" : GetStageNameByLevel(level, MainPage.gameMode);
    }

    /// The endless mode has none.
    public static PackData? GetCurrGameModePack() => MainPage.gameMode switch
    {
        GAME_MODE.VALENTINE => Root.Data.valentine,
        GAME_MODE.EASTER => Root.Data.easter,
        GAME_MODE.MOTHERSDAY => Root.Data.mothersday,
        GAME_MODE.SUMMER => Root.Data.summer,
        GAME_MODE.HALLOWEEN => Root.Data.halloween,
        GAME_MODE.THANKSGIVINGDAY => Root.Data.thanksgivingday,
        GAME_MODE.CHRISTMAS => Root.Data.christmas,
        GAME_MODE.FIREWORKS => Root.Data.fireworks,
        GAME_MODE.EXTREMELEVEL => Root.Data.extreme,
        GAME_MODE.CLASSIC => null,
        _ => Root.Data.pack,
    };

    /// What the player calls a level.
    public static Phrase GetLevelInfoText(LevelData level, GAME_MODE gameMode)
    {
        var (text, number) = gameMode switch
        {
            GAME_MODE.NORMAL => ("LEVEL - {0}", level.index),
            GAME_MODE.EXTREMELEVEL => ("EXTREME LEVEL - {0}", ExtremeLevelManager.CurrentExtremeLevelIndex),
            GAME_MODE.GOLDENCUP => ("ROUND - {0}", GoldenCupManager.GetCurrentRoundIndex()),
            GAME_MODE.WEEKEND => ("EVENT LEVEL - {0}", CustomAdventureManager.ClearCount),
            GAME_MODE.CLASSIC => ("CLASSIC MODE", 0),
            _ => ("EVENT LEVEL - {0}", level.index),
        };
        return new(text, number + 1);
    }

    // ---- Kinds of levels ----

    static (string Title, string Face, string? Badge, Tone Tone)? LookOf(LevelType levelType, GAME_MODE gameMode) => (gameMode, levelType) switch
    {
        (GAME_MODE.EXTREMELEVEL, _) => ("EXTREME", "btn_pink_s", "icon_extremelevel", Tone.Pink),
        (GAME_MODE.GOLDENCUP, _) => ("GOLDEN CUP", "btn_play_gold", null, Tone.Gold),
        (GAME_MODE.WEEKEND, _) or (_, LevelType.NORMAL) => ("", "btn_green_long", null, Tone.Leaf),
        (_, LevelType.HARD) => ("HARD", "btn_red_s", "badge_hard", Tone.Vermilion),
        (_, LevelType.SUPERHARD) => ("SUPER HARD", "btn_purple_s", "badge_superhard", Tone.Violet),
        _ => null,
    };

    /// A plate below the popup's ribbon names the kind of the level.
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, GAME_MODE gameMode)
    {
        if (LookOf(levelType, gameMode) is var (title, face, badge, tone)) plate.Show(title, face, badge, tone);
    }

    /// The main button has the colour and the badge of that kind, too; those of hard levels only until they're cleared.
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, Button button, Picture buttonBadge,
        GAME_MODE gameMode, bool isClear)
    {
        SetPopupSpriteForLevelType(levelType, plate, gameMode);
        bool isTamed = isClear && gameMode is not (GAME_MODE.EXTREMELEVEL or GAME_MODE.GOLDENCUP);
        SetButtonForLevelType(isTamed ? LevelType.NORMAL : levelType, button, buttonBadge, gameMode);
    }

    public static void SetButtonForLevelType(LevelType levelType, Button button, Picture buttonBadge, GAME_MODE gameMode)
    {
        if (LookOf(levelType, gameMode) is not var (_, face, badge, tone)) return;
        button.Owner.Get<Picture>()!.Name = face;
        button.Caption.Style = tone.Letters(button.Caption.Style.Size);
        buttonBadge.Name = badge;
        buttonBadge.Owner.Active = badge != null;
    }

    // ---- Dates ----

    /// The first time where nothing is stored, and stored in place of what isn't a time.
    public static DateTime GetTime(string key, DateTime initTime)
    {
        if (!Preferences.Has(key)) return initTime;
        if (DateTime.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var time)) return time;
        SetTime(key, initTime);
        return initTime;
    }

    public static void SetTime(string key, DateTime time) => new DateTimePrefs(key).Set(time);

    /// 22 and its like get no ending of their own.
    public static string GetDaySuffix(int day) => day switch
    {
        1 => "st",
        2 => "nd",
        3 => "rd",
        _ => "th",
    };

    // ---- Motion ----

    /// Turns it for ever, from upright on.
    public static void RotateAnimation(SceneObject turned)
    {
        Tween.Kill(turned.Id);
        turned.Rotation = 0;
        turned.TurnBy(360, SecondsATurn).Ease(Ease.Linear).Onward().Id(turned.Id);
    }
}
