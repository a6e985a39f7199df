/*
 * Shows one of two panels in a cell of the map: an open one with the next round and the time left,
 * or a muted one that tells why the cup isn't open. Init picks the panel from the state of
 * GoldenCupManager, and runs again on table updates for as long as the widget is enabled.
 */
namespace Zephra;

/// <summary>The button for the golden cup below the last level of the map.</summary>
public sealed class GoldenCupWidget : Component
{
    const float Width = 612, Height = 138, Top = 26;

    readonly SceneObject goOpen, goClose;
    readonly Label roundText, closeText;
    readonly Timer timer;

    GoldenCupWidget(SceneObject cell)
    {
        goOpen = cell.PictureButton("open", "btn_play_gold", (cell.Width - Width) / 2, Top, Width, Height, _ => OnClickWidget()).Owner;
        goOpen.Picture("img_goldencup_big", 8, -29, 168, 162);
        goOpen.Text("GOLDEN CUP", 186, 20, 240, 36, 24, Tone.Gold, align: 0);
        roundText = goOpen.Text("", 186, 52, 260, 60, 41, Tone.Gold, align: 0);
        timer = goOpen.Countdown(449, 43, 140);
        goClose = cell.Panel("btn_mute_long", (cell.Width - Width) / 2, Top, Width, Height);
        goClose.Picture("img_goldencup_big", 8, -29, 168, 162).Color = new(0x80FFFFFF);
        closeText = goClose.Text("", 186, 20, 400, 88, 24, Tone.Mute, align: 0);
        cell.Add(this);
    }

    /// <summary>
    /// The cell is as wide as a full row of level widgets and 138 + 2 * 26 = 190 high, which leaves
    /// 26 above and below the button.
    /// </summary>
    public static SceneObject Build() =>
        new GoldenCupWidget(new(nameof(GoldenCupWidget), LevelWidget.Columns * LevelWidget.Width, Height + 2 * Top)).Owner;

    protected override void OnEnabled()
    {
        GoldenCupManager.OnUpdateTableInfo += Init;
        // Updates raised while the widget was disabled didn't reach it, so the state is read
        // afresh.
        Init();
    }

    protected override void OnDisabled()
    {
        GoldenCupManager.OnUpdateTableInfo -= Init;
        timer.StopTimer();
    }

    void Init()
    {
        bool isOpen = GoldenCupManager.IsWelcome;
        (goOpen.Active, goClose.Active) = (isOpen, !isOpen);
        closeText.Say(GoldenCupManager.IsMaxLevelUser ? "Coming soon" : "Clear all levels to play for the golden cup!");
        if (!isOpen) return;
        // The index starts at 0, so a player without a cleared round sees ROUND-1.
        roundText.Say(new("ROUND-{0}", GoldenCupManager.GetCurrentRoundIndex() + 1));
        timer.CountDown(GoldenCupManager.GetRemainTime, Init);
    }

    static void OnClickWidget()
    {
        KzSoundHelper.Play("btn");
        PageManager.Change(nameof(GoldenCupPage));
    }
}
