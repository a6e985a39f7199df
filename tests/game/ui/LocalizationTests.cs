/*
 * Checks translation from the tables in the resources up to the fonts and places of labels on the
 * screen. Some tests read the real tables and pages and fail when a translator has left something
 * out; others load small tables of their own. The rest switch the language of the shared
 * LocalizationHelper.Manager and look at phrases, labels and pictures. As that manager outlives a
 * test, those that switch it leave it at English, which other tests count on.
 */
using System.Text.RegularExpressions;

namespace Zephra.Game.Tests;

public sealed class LocalizationTests
{
    /// <summary>
    /// Has the cases that need a fallback: "shop" has an empty Korean value and no third one, and
    /// "play" comes twice, where the first row must win.
    /// </summary>
    const string Table = """
        [{"key": "Language", "values": ["English", "Korean", "Klingon"]},
         {"key": "play", "values": ["Play", "플레이", "Quj"]},
         {"key": "shop", "values": ["Shop", ""]},
         {"key": "play", "values": ["Again"]}]
        """;

    /// <summary>
    /// A row of a table. The first row holds the names of the languages, and the values of the
    /// others are matched to them by position.
    /// </summary>
    record Text(string Key, string[] Values);

    static Text[] Read(string table) => Json.Compact.Read<Text[]>(Resources.Text(table)!)!;

    /// <summary>The languages of the game. English comes first.</summary>
    public static IEnumerable<DeviceLanguage> Languages => Read("localization/texts.json")[0].Values.Select(Enum.Parse<DeviceLanguage>);

    /// <summary>Two translations of the same text would differ one day.</summary>
    [Fact]
    public void Every_text_is_there_once() =>
        Assert.DoesNotContain(Resources.In("localization").SelectMany(table => Read(table).Skip(1)).CountBy(text => text.Key),
            text => text.Value > 1);

    /// <summary>All translations of a text have the same placeholders, pictures and links.</summary>
    [Fact]
    public void Every_text_is_there_in_every_language()
    {
        foreach (string table in Resources.In("localization"))
        {
            var texts = Read(table);
            // Values are found by their position, so each table must list the same languages in
            // the same order.
            Assert.Equal(Languages, texts[0].Values.Select(Enum.Parse<DeviceLanguage>));
            foreach (var (key, values) in texts)
            {
                Assert.True(values.Length == texts[0].Values.Length
                    && !values.Contains(""), $"\"{key}\" isn't translated into every language");
                Assert.All(values, value => Assert.Equal(Places(values[0]), Places(value)));
            }
        }

        // Lists the placeholders, pictures and links of a text in sorted order, since a
        // translation may put them elsewhere in the sentence. The pattern stops before the closing
        // brace, so "{0}" and "{0:day|days}" both give "{0". One that is used twice is listed
        // twice.
        static string Places(string text) =>
            string.Join(' ', Regex.Matches(text, @"\{\d|<(sprite|link)=[^>]*>").Select(place => place.Value).Order());
    }

    /// <summary>
    /// Some words change with a number. If a text has forms for a number in any language, or an English plural behind the number in its
    /// key, each translation needs all forms of its language.
    /// </summary>
    [Fact]
    public void Every_text_has_the_forms_that_its_language_needs()
    {
        // Finds a plain placeholder before an English plural, with at most one word between, as in
        // "{0} days" or "{0} new levels". The words ruled out after it end in s without being such
        // a plural, as in "{0} has".
        var counted = new Regex(@"(?<!season )(\{\d)\} (?!has|is|was|gives|wants|rewards)(\w+ )?\w+s\b", RegexOptions.IgnoreCase);
        // The number of forms for each language: the highest index that FormOf gives, plus one.
        // Numbers up to 199 are tried because a form can depend on the last two digits, also
        // beyond a hundred.
        var needed = Languages.Select(language => Enumerable.Range(0, 200).Max(number => Plural.FormOf(language, number)) + 1).ToArray();
        foreach (var (key, values) in Resources.In("localization").SelectMany(table => Read(table).Skip(1)))
        {
            // For each language, maps a placeholder to the numbers of forms written at it:
            // "{0:day|days}" gives 2 under "{0".
            var forms = values.Select(value => Regex.Matches(value, @"(\{\d):([^}]*\|[^}]*)\}")
                .ToLookup(place => place.Groups[1].Value, place => place.Groups[2].Value.Split('|').Length)).ToArray();
            // Goes through the placeholders that have forms in some language or stand before a
            // plural in the key. A language with a single form must have none written there. The
            // others need the exact number, and Any is needed because All is true for an empty
            // list.
            foreach (string place in forms.SelectMany(places => places).Select(place => place.Key)
                .Concat(counted.Matches(key).Select(match => match.Groups[1].Value)).Distinct())
                for (int i = 0; i < values.Length; i++)
                    Assert.True(needed[i] == 1 ? !forms[i].Contains(place)
                        : forms[i][place].Any() && forms[i][place].All(count => count == needed[i]),
                        $"\"{values[i]}\" needs {needed[i]} forms at {place}}}");
        }
    }

    /// <summary>
    /// The numbers lie at the edges of the rules. Russian takes 21 like 1, but 11 and 111 like 5.
    /// Arabic changes at 3, 11 and 100, and 103 is again like 3.
    /// </summary>
    [Theory]
    [InlineData(DeviceLanguage.English, "0 days", "1 day", "2 days", "11 days", "21 days")]
    [InlineData(DeviceLanguage.French, "0 jour", "1 jour", "2 jours")]
    [InlineData(DeviceLanguage.Russian, "1 день", "2 дня", "4 дня", "5 дней", "11 дней", "12 дней", "21 день", "22 дня", "100 дней",
        "111 дней")]
    [InlineData(DeviceLanguage.Arabic, "0 يوم", "3 أيام", "10 أيام", "11 يومًا", "99 يومًا", "100 يوم", "102 يوم", "103 أيام")]
    [InlineData(DeviceLanguage.Japanese, "1日", "2日")]
    [InlineData(DeviceLanguage.Vietnamese, "1 day", "2 days")] // has no texts, so English ones are shown
    public void A_number_changes_the_words_beside_it(DeviceLanguage language, params string[] texts)
    {
        LocalizationHelper.Manager.ChangeLanguage(language);
        // The number is read from the expected text, so "21 день" asks for "{0} days" with 21.
        foreach (string text in texts) Assert.Equal(text, $"{new Phrase("{0} days", int.Parse(Regex.Match(text, @"\d+").Value))}");
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
    }

    /// <summary>
    /// One and two days have no digit in Arabic, so the theory above, which reads the number from
    /// the text, can't cover them.
    /// </summary>
    [Fact]
    public void Arabic_has_words_for_one_day_and_two()
    {
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.Arabic);
        Assert.Equal(["يوم واحد", "يومان", "3 أيام"], new[] { 1, 2, 3 }.Select(days => Timer.Format(TimeSpan.FromDays(days))));
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
    }

    /// <summary>Pages for a single country are left out, as they're written in its language.</summary>
    [Fact]
    public void Every_text_on_a_page_is_translated()
    {
        var keys = Resources.In("localization").SelectMany(Read).Select(text => text.Key).ToHashSet();
        var pages = Resources.In("pages").Where(page => page.EndsWith(".html") && !page.Contains("_KR"));
        // Uses the pattern of the packer's own command for pages, so both agree on what counts as
        // a text of a page.
        var texts = pages.SelectMany(page => Packer.PagesCommand.Text.Matches(Resources.Text(page)!)).Select(text => text.Value);
        Assert.Empty(texts.Except(keys));
    }

    [Fact]
    public void Texts_fall_back_to_English_and_then_to_their_key()
    {
        var texts = new LocalizationString();
        texts.LoadStringInfosFromJson(Table);
        Assert.Equal("플레이", texts.GetString(DeviceLanguage.Korean, "play"));
        // The table has no German, so English is used.
        Assert.Equal("Play", texts.GetString(DeviceLanguage.German, "play"));
        Assert.Equal("Shop", texts.GetString(DeviceLanguage.Korean, "shop"));
        Assert.Equal("exit", texts.GetString(DeviceLanguage.Korean, "exit"));
        Assert.False(texts.TryGetString(DeviceLanguage.English, "exit", out _));
        // Unlike GetString, which falls back to "Shop" here, TryGetString reports an empty
        // translation as missing and hands back the key.
        Assert.False(texts.TryGetString(DeviceLanguage.Korean, "shop", out string message));
        Assert.Equal("shop", message);
    }

    [Fact]
    public void A_table_may_have_a_row_for_each_language()
    {
        string before = App.Locale;
        App.Locale = "nb-NO";
        Locale.LoadStringTable(new MemoryStream("""
            locale,yes,no,"so, so",never
            EN,Yes,No,Well,Never
            NO,Ja,Nei,
            DE,Ja,Nein,Naja,Nie
            """u8.ToArray()));
        // The row was chosen while the table was loaded, so the locale can be put back before the
        // texts are read. It is shared by the whole process, and a failed assertion must not leave
        // it changed.
        App.Locale = before;
        // "nb-NO" finds the row NO. Its third cell is empty, so the key "so, so" is shown and not
        // the English "Well". "ever" has no column and comes back as it is.
        Assert.Equal(["Ja", "Nei", "so, so", "ever"], ((string[])["yes", "no", "so, so", "ever"]).Select(Locale.GetString));
    }

    /// <summary>
    /// Records each change it is told of, so that a missing or repeated call can be seen.
    /// </summary>
    sealed class Listener : ILocalizationListener
    {
        public readonly List<(DeviceLanguage, DeviceLanguage)> Changes = [];
        public void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage) => Changes.Add((oldLanguage, newLanguage));
    }

    [Fact]
    public void The_chosen_language_stays_and_is_told()
    {
        // The chosen language is kept in the preferences, and one left there would change the
        // language that the manager starts with.
        Preferences.DeleteAll();
        var manager = new BaseLocalizationManager(Resources.In("localization"));
        Assert.Equal(DeviceLanguage.English, manager.GetLanguage());
        var listener = new Listener();
        manager.AddListener(listener);
        manager.ChangeLanguage(DeviceLanguage.German);
        // Choosing the same language again is not a change, so listeners hear nothing.
        manager.ChangeLanguage(DeviceLanguage.German);
        manager.RemoveListener(listener);
        manager.ChangeLanguage(DeviceLanguage.Korean);
        manager.ChangeLanguage(DeviceLanguage.German);
        Assert.Equal([(DeviceLanguage.English, DeviceLanguage.German)], listener.Changes);
        Assert.Equal("SPIELEN", manager.GetString("PLAY"));
        // A new manager reads the language that the first one saved, even without any table.
        Assert.Equal(DeviceLanguage.German, new BaseLocalizationManager().GetLanguage());
        Preferences.DeleteAll();
    }

    [Fact]
    public void Labels_follow_the_language_while_they_are_seen()
    {
        BeginAnew();
        var label = new Label("PLAY", new());
        var text = new SceneObject("text") { label, new LocalizationText() };
        text.SetParent(null);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.French);
        Assert.Equal("JOUER", label.Text);
        // An inactive label keeps its old text, and catches up when it is active again.
        text.Active = false;
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        Assert.Equal("JOUER", label.Text);
        text.Active = true;
        Assert.Equal("PLAY", label.Text);
    }

    [Fact]
    public void A_phrase_follows_with_its_values_until_something_else_is_written()
    {
        _ = new Stage();
        var label = new Label("", new());
        new SceneObject("text") { label }.SetParent(null);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        // The inner phrase is translated as well, and its form chosen anew, each time the language
        // changes: "3 days" becomes "3 Tage".
        label.Say(new("LEVEL - {0}", new Phrase("{0} days", 3)));
        Assert.Equal("LEVEL - 3 days", label.Text);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.German);
        Assert.Equal("LEVEL - 3 Tage", label.Text);
        // Writing a text directly ends the tie to the phrase, so the next change of language must
        // not bring it back.
        label.Text = "Kiki";
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        Assert.Equal("Kiki", label.Text);
    }

    /// <summary>The name may be one of the game's own texts, or have tags and placeholders.</summary>
    [Theory]
    [InlineData("PLAY")]
    [InlineData("<size=90>{0}")]
    public void What_others_write_is_shown_as_it_is(string name)
    {
        // In German, "PLAY" would become "SPIELEN" if the name were looked up like a text of the
        // game.
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.German);
        Assert.Equal(name, Seen(Phrase.Foreign(name)));
        Assert.Equal($"LEVEL - {name}", Seen(new("LEVEL - {0}", name)));
        // Something stands between "<" and the letter behind it, so that the name's tag isn't read
        // as one.
        Assert.DoesNotContain("<s", $"{Phrase.Foreign(name)}{new Phrase("LEVEL - {0}", name)}");
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);

        // Takes out the invisible left-to-right marks, which leaves what the player sees.
        static string Seen(Phrase phrase) => $"{phrase}".Replace("\u200E", "");
    }

    [Theory]
    [InlineData("de-DE", DeviceLanguage.German)]
    [InlineData("vi", DeviceLanguage.Vietnamese)]
    [InlineData("zh-TW", DeviceLanguage.ChineseTraditional)]
    [InlineData("zh-CN", DeviceLanguage.ChineseSimplified)]
    [InlineData("xx-YY", DeviceLanguage.Unknown)]
    public void The_operating_system_names_a_language(string locale, DeviceLanguage language) =>
        Assert.Equal(language, DeviceLanguages.Of(locale));

    /// <summary>
    /// An English sentence runs from left to right, even if it begins with a name in a script that runs from right to left.
    /// </summary>
    [Theory]
    [InlineData("{0} joined the team!", "جاد", true)]
    [InlineData("{0} joined the team!", "Jad", false)]
    [InlineData("<color=#B60000>{0} won't be able to join again.</color>", "جاد", true)]
    public void A_name_at_its_beginning_does_not_turn_a_sentence_round(string sentence, string name, bool isMarked) =>
        Assert.Equal(isMarked, $"{new Phrase(sentence, name)}".StartsWith(Paragraph.LeftToRight));

    [Fact]
    public void An_Arabic_row_begins_at_the_right()
    {
        World.Reset();
        var row = new SceneObject("row", 200, 60);
        // Offsets are measured at the centre. The picture's is 10 + 40 / 2 = 30, and mirrored in a
        // row of 200 it is 170. The label's is 60 + 100 / 2 = 110, mirrored 90. Its alignment
        // turns from 0 to 1.
        var (picture, label) = (row.Picture("ic_sound", 10, 0, 40, 40), row.Text("Sound", 60, 0, 100, 60, 24, align: 0));
        row.Add(new ReadingOrder());
        row.SetParent(null);
        Assert.Equal((170, 90, 1), ShowIn(DeviceLanguage.Arabic));
        // Going back to English must restore the first layout instead of mirroring it once more.
        Assert.Equal((30, 110, 0), ShowIn(DeviceLanguage.English));

        (float, float, float) ShowIn(DeviceLanguage language)
        {
            LocalizationHelper.Manager.ChangeLanguage(language);
            return (picture.Owner.Offset.X, label.Owner.Offset.X, label.Style.Align.X);
        }
    }

    [Fact]
    public void A_text_without_a_font_has_that_of_the_language()
    {
        _ = new Stage();
        Startup.Register();
        var (text, chinese) = (new Label("", new()), new Label("Kiki", new(30) { Font = "chinese" }));
        new SceneObject("text") { text }.SetParent(null);
        // A foreign phrase has the same letters in each language, so a different size can come
        // from the font alone.
        text.Say(Phrase.Foreign("Kiki"));
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.ChineseSimplified);
        // A style that is set after the change of language must get the language's font too.
        text.Style = new(30);
        Assert.Equal(chinese.PreferredSize, text.PreferredSize);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        Assert.NotEqual(chinese.PreferredSize, text.PreferredSize);
    }

    [Fact]
    public void The_names_of_fonts_and_letters_are_keys_too()
    {
        World.Reset();
        LocalizationHelper.Manager.Add("""
            [{"key": "Language", "values": ["English", "German"]}, {"key": "arabic", "values": ["arabic", "thai"]}]
            """);
        TextStyles.Add("PLAY", new() { OutlineWidth = 0.2f });
        TextStyles.Add("SPIELEN", new() { OutlineWidth = 0.3f });
        // The label doesn't name a style. Its outline of 0.2 is all that ties it to "PLAY", whose
        // German key "SPIELEN" has 0.3.
        var label = new Label("", new(30) { Font = "arabic", OutlineWidth = 0.2f });
        new SceneObject("text") { label, new LocalizationText() }.SetParent(null);
        Assert.Equal(("thai", 0.3f), ShowIn(DeviceLanguage.German));
        Assert.Equal(("arabic", 0.2f), ShowIn(DeviceLanguage.English));
        // The styles are shared by the tests, and the next one needs "SPIELEN" to be missing.
        TextStyles.Remove("PLAY");
        TextStyles.Remove("SPIELEN");

        (string?, float) ShowIn(DeviceLanguage language)
        {
            LocalizationHelper.Manager.ChangeLanguage(language);
            return (label.Style.Font, label.Style.OutlineWidth);
        }
    }

    [Fact]
    public void Letters_and_pictures_follow_the_language_where_it_has_others()
    {
        World.Reset();
        TextStyles.Add("PLAY", new() { OutlineWidth = 0.2f });
        var (label, picture) = (new Label("PLAY", new(30)), new Picture("btn_close"));
        new SceneObject("text") { label, new LocalizationText { fontKey = "thai", fontMaterialKey = "PLAY" } }.SetParent(null);
        var name = new Label("PLAY", new());
        // Skips the text, so this label still says "PLAY" in German while the other one changes.
        new SceneObject("name") { name, new LocalizationText { skipChangeText = true } }.SetParent(null);
        new SceneObject("picture") { picture, new LocalizationImage("img_kite") }.SetParent(null);
        Assert.Equal(("thai", 0.2f, 30), (label.Style.Font, label.Style.OutlineWidth, label.Style.Size));
        Assert.Equal("img_kite", picture.Name);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.German); // there's no style "SPIELEN", so the style of "PLAY" stays
        TextStyles.Remove("PLAY");
        Assert.Equal(("SPIELEN", 0.2f, "PLAY"), (label.Text, label.Style.OutlineWidth, name.Text));
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        Assert.Null(LocalizationHelper.GetFont("PLAY"));
    }
}
