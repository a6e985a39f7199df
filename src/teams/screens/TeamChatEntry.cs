/*
 * Measures one chat message and later builds its objects. The constructor settles the name, the
 * time and the sizes, so a list can place entries by Height before it calls Build. Build then
 * picks a layout by the message's type and reuses those sizes, so measuring and drawing must keep
 * to the same styles and margins. Taps are reported through the callback given to Build, with a
 * flag whose meaning depends on the type.
 */
using System.Numerics;
using SkiaSharp;

namespace QarthPlatform.Trovan.Kit;

/// <summary>A message in the chat. Its size is known before its objects are built.</summary>
sealed class TeamChatEntry
{
    public const float Width = 612, Gap = 12;

    /// <summary>
    /// Margin is the sum of a bubble's side insets, 22 and 34. Retry is the room for the button
    /// beside a late message: 64 for the button and 10 for the gap.
    /// </summary>
    const float WidestText = 364, WidestNotice = 400, Line = 27, NoticeLine = 25, RequestHeight = 92, Margin = 56, TimeGap = 18, Retry = 74;

    static readonly TextStyle
        nameStyle = Tone.Paper.Letters(18, 0) with { Literal = true, MaxLines = 1 },
        textStyle = Tone.Paper.Letters(21, 0) with { Literal = true, LineHeight = Line / 21 },
        noticeStyle = Tone.Paper.Letters(19, 0) with { Color = new(0xFFE9E2FF), LineHeight = NoticeLine / 19 },
        timeStyle = Tone.Paper.Letters(17, 1);

    static readonly SKColor
        myName = Tone.Azure.Shade, othersName = Tone.Bronze.Shade, late = Tone.Vermilion.Shade, noticeTime = new(0xFFB6A8E8);

    readonly ChatDraft? draft;
    readonly bool isMine;
    readonly string name, time;

    /// <summary>The sizes of the text and of the whole bubble.</summary>
    readonly Vector2 text, box;

    public TeamChatEntry(ChatMessage message, TeamDBController controller, ChatDraft? draft = null)
    {
        (Message, this.draft, isMine) = (message, draft, message.SenderId == controller.MyData.UId);
        // A message without a sender's name takes it from the team's members. If the sender isn't
        // among them, the name stays empty.
        name = message.Sender != "" ? message.Sender : controller.TeamData.Members.GetValueOrDefault(message.SenderId)?.UserName ?? "";
        // Fixed here, while BuildBubble reads IsLate anew. When a draft becomes late or is
        // confirmed, it needs a new entry, or the label and the colours disagree.
        time = draft?.IsLate == true ? $"{new Phrase("Not sent")}" : TimeOf(message.SendTime);
        switch (message.Type)
        {
            case ChatType.Normal:
                text = new Paragraph(message.Message, textStyle, WidestText).Size;
                float head = new Paragraph(name, nameStyle).Size.X + TimeGap + new Paragraph(time, timeStyle).Size.X;
                // The name and the time share the first line, so they can widen a short message,
                // but not beyond WidestText. A text of 100 under a head of 180 gives 180 + 56 =
                // 236; a head of 400 counts as 364.
                box = new(MathF.Max(text.X, MathF.Min(WidestText, head)) + Margin, 52 + text.Y);
                break;
            case ChatType.System:
                text = new Paragraph(Notice, noticeStyle, WidestNotice).Size;
                // The 42 are insets of 22 on the left and 20 on the right.
                box = new(text.X + TimeGap + new Paragraph(time, timeStyle).Size.X + 42, 17 + text.Y);
                break;
            default:
                // Requests have a fixed size. Types that Build has no case for also get it, but
                // their cell stays empty.
                box = new(Width, RequestHeight);
                break;
        }
    }

    public ChatMessage Message { get; }
    public float Height => box.Y;

    /// <summary>
    /// Used for both measuring and drawing, so the size is that of the translated text and not of
    /// the stored English one.
    /// </summary>
    string Notice => $"{SystemMessage.Read(Message.Message)}";

    static string TimeOf(DateTime sendTime)
    {
        var (then, now) = (sendTime.ToLocalTime(), ServerTimeManager.Now);
        // Counts calendar days, not spans of 24 hours: a message from 23:50 reads "1d ago" at
        // 00:10. Math.Max keeps a message dated after today at 0 days.
        return then.Date == now.Date ? $"{then:HH:mm}" : $"{new Phrase("{0}d ago", Math.Max(0, (now.Date - then.Date).Days))}";
    }

    /// <summary>
    /// The flag is true to accept a player, send a heart or retry a message, and false to decline a
    /// player or if a heart was already sent. The cell is higher than Height by the gap to the next
    /// entry.
    /// </summary>
    public SceneObject Build(Action<TeamChatEntry, bool> answered)
    {
        var cell = new SceneObject("entry", Width, Height + Gap);
        switch (Message.Type)
        {
            case ChatType.Normal: BuildBubble(cell, answered); break;
            case ChatType.System: BuildNotice(cell); break;
            case ChatType.JoinRequest: BuildJoinRequest(cell, answered); break;
            case ChatType.HeartRequest: BuildHeartRequest(cell, answered); break;
        }
        return cell;
    }

    void BuildBubble(SceneObject cell, Action<TeamChatEntry, bool> answered)
    {
        bool isLate = draft?.IsLate == true;
        // The player's own messages end at the right edge of the chat, others begin at the left.
        // The wider inset of 34 changes sides with them, so the inner width is the same.
        float x = isMine ? Width - box.X : 0, left = isMine ? 22 : 34, width = box.X - Margin;
        var bubble = cell.Panel(isLate ? "ui_chat_unsent" : isMine ? "ui_chat_me" : "ui_chat_other", x, 0, box.X, box.Y);
        bool isAtRight = Paragraph.BeginsAtRight(name);
        // Both labels span the whole line and are aligned to opposite ends. A name that is read
        // from right to left takes the right end, and the time moves to the left.
        Put(name, nameStyle, 11, 22, isAtRight).Color = isMine ? myName : othersName;
        Put(time, timeStyle, 11, 22, !isAtRight).Color = isLate ? late : (isMine ? Tone.OnBlue : Tone.Text).WithAlpha(178);
        // The bubble is as wide as its longest line. Text that is read from right to left begins at its right edge.
        float begin = Paragraph.BeginsAtRight(Message.Message) ? left + width - text.X : left;
        bubble.Put(new("text"), begin, 35, text.X, text.Y).Add(new Label(Message.Message, textStyle with { Align = new(0, 0.5f) }))
            .Color = isMine ? Tone.OnBlue : Tone.Text;
        if (!isLate) return;
        bubble.Add(new Button(_ => answered(this, true)));
        // Both the bubble and this button send the message again. The widest bubble, 364 + 56 =
        // 420, begins at 612 - 420 = 192, so the button still fits at 118.
        cell.Button("btnRetry", "", x - Retry, 6, 64, 62, 22, Tone.Azure, _ => answered(this, true)).Owner.Picture("ic_replay",
            15, 10, 34, 34);

        Label Put(string what, TextStyle style, float y, float height, bool isAtRight) =>
            bubble.Put(new("text"), left, y, width, height).Add(new Label(what, style with { Align = new(isAtRight ? 1 : 0, 0.5f) }));
    }

    void BuildNotice(SceneObject cell)
    {
        var pill = cell.Picture("ui_chat_system", (Width - box.X) / 2, 0, box.X, box.Y).Owner;
        pill.Put(new("text"), 22, 8, text.X, text.Y).Add(new Label(Notice, noticeStyle));
        pill.Put(new("time"), 22, 0, box.X - 42, box.Y).Add(new Label(time, timeStyle)).Color = noticeTime;
    }

    void BuildJoinRequest(SceneObject cell, Action<TeamChatEntry, bool> answered)
    {
        var row = Request(cell, "img_board_yellow", "ic_user", "wants to join", 272, Tone.OnYellow);
        Answer("declineButton", 358, Tone.Vermilion, "ic_close", false);
        Answer("acceptButton", 482, Tone.Leaf, "ic_check", true);

        void Answer(string name, float x, Tone tone, string glyph, bool isYes) =>
            row.Button(name, "", x, 10, 112, 68, 22, tone, _ => AnswerOne(isYes)).Owner.Picture(glyph, 36, 10, 40, 40);

        // When this request has gone, the next player's takes its place. A double click mustn't answer both.
        void AnswerOne(bool isYes)
        {
            if (!Pointer.IsDoubleClick) answered(this, isYes);
        }
    }

    void BuildHeartRequest(SceneObject cell, Action<TeamChatEntry, bool> answered)
    {
        var row = Request(cell, "img_board_pink", "ic_heart", "asks for hearts", 230, Tone.Pink.Deep);
        // Shows the hearts received so far out of those a request can get. It's set without
        // animation, since the row is built anew.
        row.Add(new GaugeWithText(row.Bar(320, 28, 150, 36)))
            .UpdateGauge(Message.HeartSenderIdList.Count, TeamDBController.HeartsForRequest, instant: true);
        // Players can't help themselves, so their own request has no button.
        if (isMine) return;
        bool hasHelped = Message.HeartSenderIdList.Contains(TeamDBController.Instance.MyData.UId);
        // The button stays after the player has helped, but muted. It then reports false, so the
        // listener can tell such a tap from a new heart.
        row.Button("sendBtn", "Help a team mate", 482, 10, 112, 68, 23, hasHelped ? Tone.Mute : Tone.Leaf, _ => answered(this, !hasHelped));
    }

    /// <summary>
    /// The width must end before the controls on the right: 78 + 272 = 350 for the decline button
    /// at 358, and 78 + 230 = 308 for the bar at 320.
    /// </summary>
    SceneObject Request(SceneObject cell, string board, string glyph, string what, float width, SKColor color)
    {
        var row = cell.Panel(board, 0, 0, Width, RequestHeight);
        row.Picture(glyph, 24, 23, 40, 40).Color = color;
        row.PlayerText(name, 78, 8, width, 40, 23).Color = color;
        row.Text(what, 78, 42, width, 30, 18, align: 0).Color = color;
        return row;
    }
}
