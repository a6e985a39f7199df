namespace Zephra;

/// <summary>Functions that the play page, the popups before and after a level, and the events share.</summary>
public static class CommonFunc
{
    const float SecondsATurn = 10;

    // ---- Levels ----

    /// <summary>Returns a level's name for the logs.</summary>
    public static string GetStageNameByLevel(LevelData level, GameMode mode) => mode.GetStageName(level);

    /// <summary>
    /// Returns the name of a level for the logs. The index -1 stands for the player's current main level, any other for a level of the
    /// current mode. Empty in the endless mode, which has no levels of its own.
    /// </summary>
    public static string GetStageNameByLevelIndex(int levelIndex)
    {
        var mode = GameMode.Current;
        return (levelIndex == -1 ? Root.Data.PlayersLevel : mode.GetLevel(levelIndex)) is { } level ? mode.GetStageName(level) : "";
    }

    /// <summary>Returns the pack of the current mode, or null in the endless mode.</summary>
    public static PackData? GetCurrGameModePack() => GameMode.Current.Pack;

    /// <summary>Returns a level's title for players.</summary>
    public static Phrase GetLevelInfoText(LevelData level, GameMode mode) => mode.GetCaption(level);

    // ---- Kinds of levels ----

    /// <summary>Shows the kind of a level, such as "HARD", on the plate below the popup's ribbon.</summary>
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, GameMode mode)
    {
        if (mode.GetLook(levelType) is { } look) plate.Show(look);
    }

    /// <summary>
    /// Shows the kind of a level on the plate, and gives the main button the colour and the picture for this kind. For a cleared hard
    /// level, the button looks like that of a normal one.
    /// </summary>
    public static void SetPopupSpriteForLevelType(LevelType levelType, LevelTypePlate plate, Button button, Picture buttonBadge,
        GameMode mode, bool isClear)
    {
        SetPopupSpriteForLevelType(levelType, plate, mode);
        bool isTamed = isClear && mode.LooksNormalOnceCleared;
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

    /// <summary>Reads a stored time. If it can't be read, the initial time is returned and stored.</summary>
    public static DateTime GetTime(string key, DateTime initTime)
    {
        string kept = Preferences.GetText(key, $"{initTime}");
        if (DateTime.TryParse(kept, out var time)) return time;
        SetTime(key, initTime);
        return initTime;
    }

    public static void SetTime(string key, DateTime time)
    {
        PrefsHelper.SetDate(key, time);
        Preferences.Save();
    }

    // ---- Numbers ----

    /// <summary>Returns the ending of an ordinal. Only 1, 2 and 3 have their own: 22 becomes "22th".</summary>
    public static string GetDaySuffix(int day) => day switch
    {
        1 => "st",
        2 => "nd",
        3 => "rd",
        _ => "th",
    };

    // ---- Motion ----

    /// <summary>Lets the object rotate for ever, from its upright position.</summary>
    public static void RotateAnimation(SceneObject turned)
    {
        Tween.Kill(turned.Id);
        turned.Rotation = 0;
        turned.TurnBy(360, SecondsATurn).Ease(Ease.Linear).Onward().Id(turned.Id);
    }
}
