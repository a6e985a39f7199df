using System.Numerics;

namespace Zephra;

/// <summary>Asks for the player's consents with boxes to tick. The game can't begin until the required ones are ticked.</summary>
public sealed class ConsentPopup : BasePopupHandler
{
    /// <summary>The sets of questions: for players in Korea, in the EU and elsewhere, and the setting for personal ads.</summary>
    public enum WindowType { ConsentKR, ConsentEU, ConsentWorld, TargetingAds }

    const float Middle = 576, Head = 78, Introduction = 42, RowHeight = 104, RowPitch = 116, Foot = 172;

    static readonly string[] introductions =
        ["One question before the first flight", "Two questions before the first flight", "Three questions before the first flight"];

    readonly SceneObject body;
    readonly List<Toggle> needed = [];
    Toggle? targetingAds;
    Button? start;
    WindowType type;
    float row;

    public ConsentPopup() => body = Look.Popup(this);

    public static Task Open(WindowType type) => Open<ConsentPopup>(type);

    protected override bool IsDestroyAfterClose => true;

    protected override void Fill(object? param) => Ask(Needed<WindowType>(param));

    /// <summary>Shows other questions in the open popup.</summary>
    internal void Ask(WindowType questions)
    {
        body.Clear();
        needed.Clear();
        type = questions;
        targetingAds = null;
        start = null;
        bool isSetting = type == WindowType.TargetingAds;
        int count = type switch { WindowType.ConsentKR => 3, WindowType.ConsentEU => 2, _ => 1 };
        float head = isSetting ? Head : Head + Introduction, height = head + count * RowPitch + Foot, top = Middle - height / 2;
        body.Card(top, height, isSetting ? "AD SETTINGS" : "WELCOME!");
        if (!isSetting) body.Text(introductions[count - 1], 96, top + 74, 448, 36, 22).Color = Tone.SecondText;

        row = top + head;
        if (!isSetting) needed.Add(Ask("terms", "I accept the <link=TOS><u>terms of service</u></link>", "Needed to play"));
        if (type == WindowType.ConsentKR)
            needed.Add(Ask("privacy", "I accept the <link=PrivacyPolicy><u>privacy policy</u></link>", "Needed to play"));
        if (type != WindowType.ConsentWorld)
            targetingAds = Ask("ads", "Ads may be chosen for me", "<link=Ads><u>Who our partners are</u></link>");
        if (isSetting) targetingAds!.SetQuietly(Platform.IsTargetingAdsAgreed);
        start = body.MainButton("btnStart", isSetting ? "SAVE" : "START", row + 12, _ => OnClickStart());
        Check();
    }

    /// <summary>Closes the setting for personal ads. The questions at the start can't be closed without an answer.</summary>
    public override void OnEscape()
    {
        if (type == WindowType.TargetingAds) base.OnEscape();
    }

    Toggle Ask(string name, string question, string more)
    {
        var box = body.Panel("ui_well", 96, row, 448, RowHeight);
        row += RowPitch;
        Write(question, 17, 23);
        Write(more, 49, 20).Color = Tone.SecondText;
        return box.TickBox(name, _ => OnTick());

        Label Write(string text, float y, float size)
        {
            var label = box.Text(text, 98, y, 338, 40, size, align: 0);
            label.Owner.Add(new TextLinker(label));
            return label;
        }
    }

    /// <summary>Called when the player sets or removes a tick. In the settings, the answer takes effect at once.</summary>
    void OnTick()
    {
        KzSoundHelper.Play(ButtonSound);
        if (type == WindowType.TargetingAds) Platform.IsTargetingAdsAgreed = targetingAds!.Value;
        Check();
    }

    /// <summary>Enables the button if all required boxes are ticked. Otherwise the first required box without a tick pulses.</summary>
    void Check()
    {
        var missing = needed.Find(box => !box.Value);
        start?.Interactable = missing == null;
        Tween.Kill(this);
        foreach (var box in needed) box.Owner.Scale = Vector2.One;
        missing?.Owner.ScaleTo(1.03f, 0.5f).BackAndForth().Id(this);
    }

    void OnClickStart()
    {
        KzSoundHelper.Play(ButtonSound);
        if (type != WindowType.TargetingAds)
        {
            Platform.IsTOSAgreed = true;
            if (targetingAds != null) Platform.IsTargetingAdsAgreed = targetingAds.Value;
        }
        ClosePopup();
    }
}
