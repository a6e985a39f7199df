namespace Zephra;

/// <summary>
/// A tab of the cheat pad. It shows the time, the player's ids and the current golden cup, and has a list for choosing a test database.
/// </summary>
sealed class LobbyView : Component, IFrame
{
    const float RowHeight = 46;

    static readonly (string Name, Func<string> Value)[] rows =
    [
        ("한국 시간 : ", () => $"{ServerTimeManager.Now}"),
        ("태평양 시간 : ", () => $"{ServerTimeManager.PacificNow}"),
        ("UTC 시간 : ", () => $"{ServerTimeManager.UtcNow}"),
        ("ID : ", () => KaironHelper.UserId ?? ""),
        ("소셜ID : ", () => KaironHelper.GetLoginBridge(KaironHelper.LoggedInType)?.UniqueId ?? "로그인X"),
        ("골든컵 시즌 넘버 : ", () => $"{GoldenCupManager.GetSeasonNumber()}"),
        ("골든컵 시즌 시작시간 : ", () => $"{GoldenCupManager.LeagueStartTime}"),
        ("골든컵 시즌 종료시간 : ", () => $"{GoldenCupManager.LeagueEndTime}"),
    ];

    static readonly string[] testDBs = ["출시용_DB", "TEST_DB", "TEST_DB2", "TEST_DB3"];

    readonly Label[] texts;

    LobbyView(SceneObject view)
    {
        var on = view.PadScroll();
        texts = [.. rows.Select((_, i) => on.PadText("", PadLook.Margin, 12 + i * RowHeight,
            PadLook.Width - 2 * PadLook.Margin, RowHeight))];
        on.PadDropDown("testDB", PadLook.Margin, 24 + rows.Length * RowHeight, 220, 52, testDBs, OnChooseTestDB)
            .SetQuietly(LoadingHandler.UseTestDB);
        view.Add(this);
    }

    public static SceneObject Build() => new LobbyView(new("Lobby")).Owner;

    public void OnFrame()
    {
        for (int i = 0; i < rows.Length; i++) texts[i].Text = rows[i].Name + rows[i].Value();
    }

    /// <summary>
    /// Changes the database and starts the game anew, since the cached data of other players belong to the previous database.
    /// </summary>
    static void OnChooseTestDB(int choice)
    {
        LoadingHandler.UseTestDB = choice;
        Travel.StartAnew();
    }
}
