/*
 * Lays out language folders of JSON terms, starts a game on them and asks for the same four terms
 * before and after a change of language. Files of one language are merged, whatever their names.
 * The counter on Changed shows which assignments to Current really took effect.
 */
namespace Tests.Contents;

public class TranslationTests
{
    [Fact]
    public void A_term_is_said_in_the_players_language_else_in_English_else_as_it_stands()
    {
        var folder = Directory.CreateTempSubdirectory("qel-test-").FullName;
        void Write(string language, string feature, string terms) =>
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "texts", "languages", language)).FullName, feature), terms);
        Write("English", "combat.json", """{ "MissedSelf": "You missed" }""");
        Write("English", "items.json", """{ "Items/Sword": "Sword", "Signs/Ring": "The Ring" }""");
        Write("Spanish", "all.json", """{ "Items/Sword": "Espada", "Trade": "Comercio", "The Ring": "El ring" }""");
        Play(game =>
        {
            var changes = 0;
            Translations.Changed += () => changes++;
            string Said() => string.Join(", ", new[] { "Items/Sword", "MissedSelf", "Trade", "Signs/Ring" }.Select(Translations.Say));
            Assert.Equal("Sword, You missed, Trade, The Ring", Said());
            Translations.Current = "Spanish (Mexico)";
            Assert.Equal(("Spanish", 1), (Translations.Current, changes));
            // "Signs/Ring" has no Spanish entry, so it becomes the English "The Ring", which is
            // then looked up in Spanish itself and gives "El ring".
            Assert.Equal("Espada, You missed, Comercio, El ring", Said());
            Translations.Current = "Klingon";
            // An unknown language changes nothing and raises no event.
            Assert.Equal(("Spanish", 1), (Translations.Current, changes));
            // Find gives null where Say would give the term back, and "Trade" does not match as a
            // part.
            Assert.Null(Translations.Find("Trade Cancelled"));
            return Task.CompletedTask;
        }, new() { Screen = ScreenKind.None, ContentFolder = folder });
    }
}
