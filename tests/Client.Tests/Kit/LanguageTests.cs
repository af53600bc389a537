/*
 * Checks translation at two levels. A small PhraseBook made here pins down how an English text is
 * matched and rebuilt, with placeholders, capitals and joined sentences. The other tests use the
 * client's real languages through QelLocalize: they switch the language by index and compare what
 * windows, server reports, the login's download card and creature names then say. Several of them
 * gather the English first and loop from index 1, because index 0 is English and would have
 * nothing to differ in.
 */
using Qel;
using Selvane;
using Phase = Qel.QelContentPreload.Phase;

namespace Tests.Kit;

public class LanguageTests
{
    /// <summary>
    /// Each entry is a key, its English and its translation. The entries are chosen to collide: two
    /// are called "name", where the first wins, and "Spanish" has a translation but is also listed
    /// under never. The key matters too: under "Announce/" a placeholder may stand for any words,
    /// while elsewhere, as in "{0} waves", names are not accepted and only numbers match.
    /// </summary>
    static readonly PhraseBook book = new(
    [
        ("OK", "OK", "Vale <b>ya</b>"), ("Name", " Name ", "Nombre"), ("Other/Name", "name", "Segundo"),
        ("X", "X", "Equis"), ("Spanish", "Spanish", "Español"),
        ("Level", "Level {0}", "Nivel {0}"), ("Of", "{0} of {1}", "{1} tiene {0}"), ("Gold", "Gold", "Oro"), ("Gold x", "Gold x{0}", "Oro x{0}"), ("Silver", "Silver", "Plata"),
        ("Announce/Slain", "{0} has slain {1}!", "{1} cayó ante {0}"), ("Announce/Short", "{0} on {1}", "{0} en {1}"),
        ("Plain", "{0} waves", "{0} saluda"), ("Slots", "{0} of {1} free bag slots", "{0} de {1} huecos"),
        ("Announce/Many", "Hear: {0} a {1} a {2} a {3} a {4} a {5} a {6} a {7} a {8} b {9}", "nunca"),
    ], never: ["spanish"]);

    /// <summary>
    /// Null means that the text must come back unchanged. Outer spaces and capitals are kept,
    /// though tags stay in small letters. Placeholders are filled in one pass: "{1} has slain Bo!"
    /// must give "Bo cayó ante {1}", whereas filling {0} and then {1} would write Bo twice. The
    /// first placeholder takes as little as it can, so "A has slain B has slain C!" has A as its
    /// first name. Sentences in a row are translated together or not at all: "Level 3" may follow,
    /// "Ana waves" may not.
    /// </summary>
    [Theory]
    [InlineData("name", "Nombre"), InlineData(" OK  ", " VALE <b>YA</b>  "), InlineData("Name :", "Nombre:"), InlineData("NAME…", "NOMBRE…")]
    [InlineData("Level 1,250", "Nivel 1,250"), InlineData("3 of 4.5", "4.5 tiene 3"), InlineData("1,500 gold", "1,500 Oro"), InlineData("5 x Gold", "5 x Oro"), InlineData("GOLD x3", "ORO x3"),
        InlineData("Gold +15", "Oro +15"), InlineData("Silver III", "Plata III")]
    [InlineData("<b>Gold</b>\nSilver · Copper", "<b>Oro</b>\nPlata · Copper"), InlineData("Gold\n< Silver", "Oro\n< Silver")]
    [InlineData("Ana HAS slain Gold!", "Oro cayó ante Ana"), InlineData("A has slain B has slain C!", "B has slain C cayó ante A")]
    [InlineData("Ana has slain Gold! · Silver", "Oro cayó ante Ana · Plata"), InlineData("Ana · Bo has slain Gold!", "Ana · Oro cayó ante Bo")]
    [InlineData("Ana has slain Bo!\nBo has slain Gold!", "Bo cayó ante Ana\nOro cayó ante Bo")]
    [InlineData("Ana has slain Bo! 3 has slain Gold!", "Bo cayó ante Ana Oro cayó ante 3")]
    [InlineData("Ana has slain {0}!", "{0} cayó ante Ana"), InlineData("{1} has slain Bo!", "Bo cayó ante {1}")]
    [InlineData("Ana has slain Gold! Level 3", "Oro cayó ante Ana Nivel 3"), InlineData("Ana has slain Gold! Ana waves", null)]
    [InlineData("X", null), InlineData("SPANISH", null), InlineData("Ana on Bo", null), InlineData("Ana waves", null),
        InlineData("Ana has slain !", null)]
    [InlineData("3 of 1 free bag slot", "3 de 1 huecos")]
    public void A_text_is_found_by_its_English(string english, string? translated) => Assert.Equal(translated ?? english, book.Translate(english));

    /// <summary>
    /// As a title, "SILVER" becomes "Plata" and not "PLATA". Words without a translation lose their
    /// capitals as well, but a Roman numeral such as II keeps them.
    /// </summary>
    [Theory]
    [InlineData("SILVER", "Plata"), InlineData("SILVER · COPPER II", "Plata · Copper II"), InlineData("ANA HAS SLAIN GOLD!", "Oro cayó ante Ana")]
    public void A_title_in_capitals_takes_the_letters_of_its_language(string english, string title)
    {
        Assert.Equal(title, book.Translate(english, isTitle: true));
        Assert.NotEqual(title, book.Translate(english));
    }

    /// <summary>
    /// Matching that goes back would never end with the first, and matching without a floor would run out of stack with the second.
    /// </summary>
    [Fact]
    public void No_text_of_a_server_stops_the_game()
    {
        // It fits the pattern with ten placeholders up to the " b ", which never comes, so there
        // are countless ways to divide it and none that matches.
        var almost = "Hear: " + string.Concat(Enumerable.Repeat("x a ", 20_000));
        Assert.Equal(almost, book.Translate(almost));
        // Every sentence holds the next one in its second placeholder. The outermost names its A
        // last, so the ending shows that it was translated.
        var nested = string.Concat(Enumerable.Repeat("A has slain ", 20_000)) + new string('!', 20_001);
        Assert.EndsWith("cayó ante A", book.Translate(nested));
    }

    [Fact]
    public void Windows_follow_the_language_but_names_and_typed_texts_stay() => KitScreen.Show("""
        <Label name="title" text="Silver"/>
        <Element class="qel-noloc"><Label text="Silver"/></Element>
        <Element class="k-dark"><Button text="Buy"/></Element>
        <TextField value="Gold"><Label text="Password"/></TextField>
        """, async (game, root) =>
    {
        var title = root.Find<Label>("title")!;
        var told = new List<string>();
        string Shown() => string.Join(' ', root.FindAll<TextElement>().Select(label => label.ShownText).Where(text => text.Length > 0));
        QelLocalize.LanguageChanged += told.Add;

        QelLocalize.SetLanguage(1);
        // There is no such language, so this is ignored: index 1 stays, and the notices at the end
        // hold no third entry.
        QelLocalize.SetLanguage(6);
        Assert.Equal("Plata Silver COMPRAR Contraseña", Shown());
        // Only ShownText is translated. Text keeps the English, from which any later language is
        // made again, and what was typed into the field is left alone.
        Assert.Equal(("Silver", "Gold"), (title.Text, root.Find<TextField>()!.Value));
        Assert.Equal((1, "Spanish", "Oro"), (QelLocalize.CurrentIndex, Preferences.GetText("Language"), QelLocalize.T("Gold")));

        // A search finds the item by its English or by its translation.
        Assert.All(["old", "oro"], sought => Assert.True(QelLocalize.Holds("Gold", sought)));

        title.Text = "Ana has slain Gold";
        Assert.Equal("Ana ha derrotado a Oro", title.ShownText);
        // The class takes effect at once on a label that is already translated.
        title.Classes.Add("qel-noloc");
        Assert.Equal("Ana has slain Gold", title.ShownText);

        QelLocalize.SetLanguage(0);
        await game.Frames();
        Assert.Equal("Ana has slain Gold Silver BUY Password", Shown());
        Assert.Equal(["Spanish", "English"], told);
    });

    /// <summary>Most refusals come this way, such as that of a full bag.</summary>
    [Fact]
    public void What_a_server_reports_is_said_in_every_language() => KitScreen.Show("", (_, _) =>
    {
        var texts = Resources.Load<ServerEventTexts>("texts/server-events")!;
        string[] reports =
        [
            .. new[] { texts.announcements, texts.chat, texts.refusals, texts.guildNews, texts.errors, texts.guildErrors }
                .SelectMany(static kind => kind.Values).Where(static text => text.Length > 0),
            texts.otherGuildError,
        ];
        // Fills the placeholders of a report, with a number for "val" and a name for the others,
        // and translates the sentence as a player would see it.
        static string Shown(string text) => QelLocalize.T(ServerEventTexts.Say(text, static value => value == "val" ? "7" : "Amrit"));
        // ToArray is needed: a lazy query would run only inside the loop, in the new language, and
        // compare each translation with itself.
        var english = reports.Select(Shown).ToArray();
        foreach (var index in Enumerable.Range(1, QelLocalize.Languages.Count - 1))
        {
            QelLocalize.SetLanguage(index);
            Assert.All(reports.Zip(english), static report =>
            {
                var shown = Shown(report.First);
                Assert.NotEqual(report.Second, shown);
                // A name must survive translation, so a language that drops its placeholder fails
                // here.
                Assert.Equal(report.Second.Contains("Amrit"), shown.Contains("Amrit"));
            });
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void The_login_tells_of_its_download_and_of_another_version_in_every_language() => KitScreen.Show("""<Use layout="login/predownload"/>""", (_, root) =>
    {
        const long Megabyte = 1 << 20;
        // Together these make the card say its different sentences: ready on several connections,
        // complete, running through two parts, and stopped with a note.
        PredownloadNumbers[] states =
        [
            new(Phase.Ready, 1840 * Megabyte, 1840 * Megabyte), new(Phase.Ready, 1840 * Megabyte, 96 * Megabyte, Connection: Reachability.Carrier),
            new(Phase.Ready, 1840 * Megabyte, 96 * Megabyte, Connection: Reachability.None), new(Phase.Complete, 1840 * Megabyte, 0),
            new(Phase.Running, 1840 * Megabyte, 96 * Megabyte, "THE OPEN WORLD"), new(Phase.Running, 1840 * Megabyte, 1212 * Megabyte, "DUNGEONS AND ARENAS"),
            new(Phase.Stopped, 1840 * Megabyte, 96 * Megabyte, Note: "Some files could not be downloaded — the world will load them as you play"),
        ];
        var told = new List<string> { Translations.Say("Server version mismatch") };
        foreach (var state in states)
        {
            // A card of its own for each: one that is shown changes its words only a few times a second.
            PredownloadCard.Of(root)!.Paint(state);
            // Split at the dots, so that an untranslated piece cannot hide beside a translated
            // one. All of this is gathered before the language changes.
            told.AddRange(new[] { "Title", "Line", "Sub" }.SelectMany(name => root.Need<Label>("qel_pdl" + name).Text.Split("  ·  ")));
        }
        foreach (var index in Enumerable.Range(1, QelLocalize.Languages.Count - 1))
        {
            QelLocalize.SetLanguage(index);
            Assert.All(told, static english => Assert.NotEqual(english, QelLocalize.T(english)));
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Every_language_of_the_picker_is_spoken_and_keeps_the_placeholders() => KitScreen.Show("", (_, _) =>
    {
        // Distinct and sorted, since a translation may reorder or repeat its placeholders but may
        // not lose or invent one.
        static string[] Slots(string text) => [.. AnnouncementPattern.Placeholder.Matches(text).Select(slot => slot.Value).Distinct().Order()];
        foreach (var (index, language) in QelLocalize.Languages.Index())
        {
            QelLocalize.SetLanguage(index);
            Assert.Equal(language.Name, QelLocalize.CurrentLanguage);
            Assert.All(Translations.Terms, term => Assert.Equal(Slots(term.English), Slots(term.Text)));
        }
        return Task.CompletedTask;
    });

    /// <summary>Over its head a creature is looked up as one, since players may be called like a word.</summary>
    [Fact]
    public void A_creature_has_one_name_over_its_head_and_in_the_windows() => KitScreen.Show("", (_, _) =>
    {
        var creatures = EffectTable.Read<QelMobIntroFx.Table>(Resources.Load<string>(QelMobIntroFx.TablePath))!.mobs;
        Assert.NotEmpty(creatures);
        foreach (var index in Enumerable.Range(1, QelLocalize.Languages.Count - 1))
        {
            QelLocalize.SetLanguage(index);
            // Compares the lookup by English text, used in windows, with the one by the key
            // "Mobs/". They part when a creature is called like some other word; one without a key
            // must stay as it is.
            Assert.All(creatures, static creature => Assert.Equal(QelLocalize.T(creature.n), Translations.Find("Mobs/" + creature.n) ?? creature.n));
        }
        return Task.CompletedTask;
    });
}
