namespace Zephra;

/// <summary>Takes the place of a list or a tab while there's nothing to show: a picture and a sentence that says why.</summary>
public sealed class ListState(Tone tone) : Component
{
    /// <summary>How far the centre of the picture is below the centre of the area, in canvas units.</summary>
    const float PictureDrop = -17;

    /// <summary>How far the centre of the sentence is below the centre of the area, in canvas units.</summary>
    const float TextDrop = 79;

    const float TextWidth = 560, TextHeight = 72, TextSize = 25;

    /// <summary>The time until "Loading..." begins to appear: else it would flash whenever the services answer at once.</summary>
    const float LoadingDelaySeconds = 0.5f;

    const float FadeSeconds = 0.2f;

    SceneObject? loading;

    public SceneObject Loading()
    {
        // When the list is drawn again while it loads, the text stays visible.
        float alpha = loading is { IsDestroyed: false } ? FadeEffect.FadeOf(loading).Alpha : 0;
        loading = Show("Loading...", on => on.Pinwheel(-66, -66, 132));
        FadeEffect.FadeOf(loading).Alpha = alpha;
        FadeEffect.FadeIn(loading, FadeSeconds).After(LoadingDelaySeconds);
        return loading;
    }

    /// <summary>
    /// Says that a list is loading and, after some time, that it can't be loaded now. The game has to go on trying.
    /// </summary>
    public async Task LoadingThenOffline()
    {
        var loading = Loading();
        await After.RealSeconds(2 * Server.SlowAnswerSeconds);
        if (!loading.IsDestroyed) Offline();
    }

    /// <summary>Says that there's no connection. If the services can be reached, only the one that is needed here has failed.</summary>
    public void Offline() => Show(GlobalNetworkChecker.IsReachable ? "Server connection is unstable.\nPlease try again later."
        : "Please check your internet connection", on => on.BecalmedKite(26, 28, 0.85f));

    public void Empty(Phrase? text = null, string glyph = "ic_search") => Show(text ?? "No Results.", on =>
    {
        on.Picture("img_cloud", -108, -42, 216, 108);
        on.Picture(glyph, -24, -10, 53, 53).Color = Tone.Violet.Base;
    });

    public void Locked(Phrase text) => Show(text, on => on.Picture("icon_lock", -61, -61, 122, 122));

    /// <summary>Removes the picture and the sentence. Called when the list has something to show.</summary>
    public void Hide() => Owner.Clear();

    SceneObject Show(Phrase text, Action<SceneObject> draw)
    {
        Hide();
        var shown = Owner.Put(new("shown"), 0, 0, Owner.Width, Owner.Height);
        float middle = Owner.Height / 2;
        draw(shown.Put(new("picture"), Owner.Width / 2, middle + PictureDrop, 0, 0));
        float width = Math.Min(TextWidth, Owner.Width);
        shown.Text("", (Owner.Width - width) / 2, middle + TextDrop - TextHeight / 2, width, TextHeight, TextSize, tone).Say(text);
        return shown;
    }
}
