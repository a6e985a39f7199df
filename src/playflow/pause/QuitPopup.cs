namespace Zephra;

/// <summary>Asks whether the player really gives up. Before that it shows, one after another, what would be lost.</summary>
public sealed class QuitPopup : BasePopupHandler<string>
{
    /// <summary>The parameters of the popup: the player wants to quit the game, to give up the level, or to restart it.</summary>
    public const string Game = "main", Level = "play", Restart = "reset";

    const string Yes = "main", No = "no";

    const float CardWidth = 508, Plain = 383, WithView = 407, WithRewards = 470;

    readonly SceneObject body;
    readonly InfoViewController infoViewController = new();
    string? what;

    public QuitPopup() => body = Look.Popup(this, _ => Answer());

    public override bool KeepsView => IsPlayPage;

    bool IsPlayPage => what is Level or Restart;

    public static async Task<bool> Open(string what) => await Open<QuitPopup>(what) == Yes;

    protected override void Fill(object? param)
    {
        what = param as string;
        SetInfoView();
        SetPopup(infoViewController.FirstBaseInfoView);
    }

    /// <summary>
    /// Chooses the views that say what the player would lose. If there's only a view for the second screen, it comes first. In the endless
    /// mode, the first screen only asks, and the second one shows the mode's view.
    /// </summary>
    void SetInfoView()
    {
        var views = infoViewController;
        views.Release();
        if (!IsPlayPage) return;
        views.SetInfoView();
        if (GameMode.Current.IsEndless) (views.FirstBaseInfoView, views.SecondBaseInfoView) = (null, new ClassicInfoView());
        else if (views.FirstBaseInfoView == null) (views.FirstBaseInfoView, views.SecondBaseInfoView) = (views.SecondBaseInfoView, null);
    }

    // ---- One screen ----

    void SetPopup(BaseInfoView? view)
    {
        body.Clear();
        var picture = view is ClassicInfoView ? null : view; // the endless mode's view is only a question
        float height = picture switch
        {
            null => Plain,
            ExtremeInfoView => WithRewards,
            _ => WithView,
        };
        float top = 569 - height / 2, bottom = top + height, textTop = top + 70;
        body.Card(top, height, "ARE YOU SURE?", 37, CardWidth);
        Decoration.SnowOnCard(body, top, CardWidth);
        body.CloseButton(top, _ => Answer(), CardWidth);
        if (picture != null)
        {
            body.Put(picture.Owner, 102, textTop, BaseInfoView.Width, BaseInfoView.Height);
            textTop += BaseInfoView.Height;
        }
        var look = IsPlayPage && GameMode.Current is GoldenCupMode ? GoldenCupMode.QuitLook : null;
        if (look != null)
        {
            new LevelTypePlate(body, top + 52).Show(look);
            textTop += 26;
        }
        body.Text(view?.Question ?? Question, 92, textTop, 456, bottom - 142 - textTop, picture == null ? 30 : 24);
        body.Button("btnNo", "CANCEL", 96, bottom - 136, 216, 96, 31, look?.Tone ?? Tone.Leaf, _ => Answer());
        body.Button("btnYes", YesText, 328, bottom - 136, 216, 96, 31, Tone.Vermilion,
            _ => Press(ClickYes)).CostsSomething = IsPlayPage && infoViewController.SecondBaseInfoView == null;
    }

    string YesText => what switch
    {
        Restart => "RESTART",
        Level => "GIVE UP",
        _ => "QUIT",
    };

    string Question => IsPlayPage ? GameMode.Current.GetQuitQuestion(isRestart: what == Restart) : "Are you sure you want to quit?";

    // ---- Answers ----

    void ClickYes()
    {
        if (!IsPlayPage) App.Quit();
        else if (infoViewController.SecondBaseInfoView is { } view)
        {
            infoViewController.Release();
            SetPopup(view);
        }
        else ClosePopup(Yes);
    }

    protected override void ClosePopup(string? answer = null) => base.ClosePopup(answer ?? No);
}
