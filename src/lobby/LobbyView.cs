using System.Globalization;

namespace Zephra;

/// For developers: what time it is for the game, who the player is, and which golden cup is on.
sealed class LobbyView : Component, IFrame
{
    const float RowHeight = 46;

    static readonly (string Name, Func<string> Value)[] rows =
    [
        ("한국 시간 : ", () => Format(ServerTimeManager.Now)),
        ("태평양 시간 : ", () => Format(ServerTimeManager.PacificNow)),
        ("UTC 시간 : ", () => Format(ServerTimeManager.UtcNow)),
        ("ID : ", () => KaironHelper.UserId ?? ""),
        ("소셜ID : ", () => KaironHelper.GetLoginBridge(KaironHelper.LoggedInType)?.UniqueId ?? "로그인X"),
        ("골든컵 시즌 넘버 : ", () => $"{GoldenCupManager.GetSeasonNumber()}"),
        ("골든컵 시즌 시작시간 : ", () => Format(GoldenCupManager.LeagueStartTime)),
        ("골든컵 시즌 종료시간 : ", () => Format(GoldenCupManager.LeagueEndTime)),
    ];

    readonly Label[] texts;

    LobbyView(SceneObject view)
    {
        var on = view.PadScroll();
        texts = [.. rows.Select((_, i) => on.PadText("", PadLook.Margin, 12 + i * RowHeight, PadLook.Width - 2 * PadLook.Margin, RowHeight))];
        view.Add(this);
    }

    public static SceneObject Build() => new LobbyView(new("Lobby")).Owner;

    public void OnFrame()
    {
        for (int i = 0; i < rows.Length; i++) texts[i].Text = rows[i].Name + rows[i].Value();
    }

    static string Format(DateTime time) => time.ToString("G", CultureInfo.InvariantCulture);
}
