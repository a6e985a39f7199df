using System.Globalization;

namespace Zephra;

/// <summary>What the play page, the popups around a level and the events have in common.</summary>
public static class CommonFunc
{
    const float SecondsATurn = 10;

    // ---- Levels ----

    /// <summary>How logs name a level.</summary>
    public static string GetStageNameByLevel(LevelData level, GameMode mode) => mode.GetStageName(level);

    /// <summary>
    /// -1 is the main level that the player has come to. Otherwise it's a level of the current mode; the endless one has none to name.
    /// </summary>
    public static string GetStageNameByLevelIndex(int levelIndex)
    {
        var mode = GameMode.Current;
        return (levelIndex == -1 ? Root.Data.PlayersLevel : mode.GetLevel(levelIndex)) is { } level ? mode.GetStageName(level) : "";
    }

    /// <summary>The endless mode has none.</summary>
    public static PackData? GetCurrGameModePack() => GameMode.Current.Pack;

    /// <summary>What the player calls a level.</summary>
    public static Phrase GetLevelInfoText(LevelData level, GameMode mode) => mode.GetCaption(level);

    // ---- Kinds of levels ----

    /// <summary>A plate below the popup's ribbon names the kind of the level.</summary>
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, GameMode mode)
    {
        if (mode.GetLook(levelType) is { } look) plate.Show(look);
    }

    /// <summary>The main button has the colour and the badge of that kind, too; those of hard levels only until they're cleared.</summary>
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, Button button, Picture buttonBadge,
        GameMode mode, bool isClear)
    {
        SetPopupSpriteForLevelType(levelType, plate, mode);
        bool isTamed = isClear && mode.IsTamedByClear;
        SetButtonForLevelType(isTamed ? LevelType.NORMAL : levelType, button, buttonBadge, mode);
    }

    public static void SetButtonForLevelType(LevelType levelType, Button button, Picture buttonBadge, GameMode mode)
    {
        if (mode.GetLook(levelType) is not { } look) return;
        button.Owner.Get<Picture>()!.Name = look.Face;
        button.Caption.Style = look.Tone.Letters(button.Caption.Style.Size);
        buttonBadge.Name = look.Badge;
        buttonBadge.Owner.Active = look.Badge != null;
    }

    // ---- Times ----

    /// <summary>What can't be read becomes the first time, and is kept as that.</summary>
    public static DateTime GetTime(string key, DateTime initTime)
    {
        string kept = Preferences.GetText(key, initTime.ToString(CultureInfo.InvariantCulture));
        if (DateTime.TryParse(kept, CultureInfo.InvariantCulture, out var time)) return time;
        SetTime(key, initTime);
        return initTime;
    }

    public static void SetTime(string key, DateTime time)
    {
        PrefsHelper.SetDate(key, time);
        Preferences.Save();
    }

    // ---- Numbers ----

    /// <summary>Only 1, 2 and 3 get an ending of their own: 22 is 22th here.</summary>
    public static string GetDaySuffix(int day) => day switch
    {
        1 => "st",
        2 => "nd",
        3 => "rd",
        _ => "th",
    };

    // ---- Motion ----

    /// <summary>Turns it for ever, from upright on.</summary>
    public static void RotateAnimation(SceneObject turned)
    {
        Tween.Kill(turned.Id);
        turned.Rotation = 0;
        turned.TurnBy(360, SecondsATurn).Ease(Ease.Linear).Onward().Id(turned.Id);
    }
}
