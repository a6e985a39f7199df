/*
 * Lays out sample texts by hand, to show how labels cope with different scripts, tags and odd
 * names. The first screen stacks rows through a local function that moves a shared y downwards, so
 * the order of the calls is the layout. The second walks through the names table and shows each
 * name both on its own and inside a question.
 */
namespace Zephra;

/// <summary>Gallery screens of texts in many languages, and of texts with tags.</summary>
static class TextScreens
{
    /// <summary>Names that could break the layout.</summary>
    static readonly string[] names =
    [
        "<b>Bold Bob</b>", "<size=200>BIG", "{0} {1}", "WWWWWWWWWWWWWWW", "\u202Egnp.eman",
        "Z\u0351\u0352\u0353\u0354\u0355\u0356\u0357\u0358algo",
        "👨‍👩‍👧‍👦 & 🇰🇷 👍🏽", "שלום Mia مرحبا", "नमस्ते", "ጤና ይስጥልኝ", "Tab\there", "null",
    ];

    public static readonly GalleryScreen[] All =
    [
        new("texts", _ =>
        {
            var screen = Canvas.Screen("texts", 0);
            float y = 20;
            foreach (string title in (string[])
                ["GREAT SHOT!", "레벨 24 완료!", "レベル24クリア！", "关卡 24 完成！", "ผ่านด่าน 24 แล้ว!", "اكتمل المستوى 24!", "УРОВЕНЬ 24 ПРОЙДЕН!"])
                Row(Tone.Azure, 39, 48, title);

            // Seven titles take 56 each, so y is 412 here and the panel reaches from 428 to 1118.
            // Its rows start at 468 and end at 1064, which leaves 54 for anything added.
            screen.Panel("ui_popup", 30, y + 16, 580, 690);
            y += 56;
            Row(Tone.Paper, 27, 76, "Do you want to leave your team? <color=#E8371A>All your stars</color> stay there.");
            Row(Tone.Paper, 27, 76, "팀을 떠나시겠습니까? 모아 둔 별은 모두 팀에 남고 다시 돌아올 수 없습니다.");
            Row(Tone.Paper, 27, 76, "チームを離れますか？集めた星はすべてチームに残ります。");
            Row(Tone.Paper, 27, 76, "คุณต้องการออกจากทีมไหม ดาวทั้งหมดที่สะสมไว้จะยังอยู่กับทีม");
            Row(Tone.Paper, 27, 76, "هل تريد مغادرة فريق Cloud Walkers؟ ستبقى 120 نجمة مع الفريق.");
            Row(Tone.Paper, 27, 40, "Create <sprite=0>50   <sprite=5> Invalid name");
            Row(Tone.Paper, 22, 40, "By playing you accept our <link=\"TOS\"><u>terms of service</u></link>.");
            Row(Tone.Leaf, 30, 80, "<line-height=35><size=30>BUY SPECIAL OFFER</size>\n<size=35>FOR ONLY $3!</size>");
            screen.SetParent(null);

            void Row(Tone tone, float size, float height, string text)
            {
                screen.Text("", 60, y, 520, height, size, tone).Text = text;
                y += height + 8;
            }
        }),
        new("names", _ =>
        {
            var screen = Canvas.Screen("names", 0);
            for (int i = 0; i < names.Length; i++)
            {
                var row = screen.Panel("img_board_blue", 14, 14 + i * 92, 612, 86);
                row.Picture("img_star_on", 16, 22, 40, 40);
                row.PlayerText(names[i], 70, 8, 250, 40, 23, Tone.Azure);
                // Reads the table from its end, so row 0 pairs Bold Bob with "null", and each name
                // appears in both sizes.
                row.PlayerText(names[^(i + 1)], 70, 46, 250, 30, 18, Tone.Azure);
                // The name is passed as an argument, apart from the phrase, so "{0} {1}" shows
                // whether braces within a name are filled in too.
                row.Text("", 330, 4, 266, 76, 18, Tone.Azure)
                    .Say(new("Do you want to kick\n<color=#B60000>{0}</color> out of your team?", names[i]));
            }
            screen.SetParent(null);
        }),
    ];
}
