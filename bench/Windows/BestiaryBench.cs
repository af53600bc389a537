/*
 * Times the bestiary's openings and its search over 600 made-up creatures. Book stands in for the
 * game's data and is handed over as MockSource before the window is built. Run then opens and
 * closes the window repeatedly and types one letter a round.
 */
using Qel;
using Selvane;
using static Qel.QelBestiaryWindow;

namespace Bench;

/// <summary>A letter that is typed into a bestiary of 600 entries is to be on screen within 50 ms.</summary>
static class BestiaryBench
{
    const int Entries = 600, DropsEach = 12, Places = 20;

    sealed class Book : ISource
    {
        public bool WorldReady => true;
        /// <summary>
        /// Filled once, when the Book is made, so that making the creatures is no part of the
        /// timings.
        /// </summary>
        public IReadOnlyList<Boss> Bosses { get; } = [.. Enumerable.Range(1, Entries).Select(Creature)];
        public string AsOf => "1 Jan 2030";
        public Picture? ItemIcon(int id) => SelvanePrefabManager.Instance?.GetItemIconByID(id);
        public SelvaneInventoryItem? Item(int id) => null;

        /// <summary>
        /// The drops of a creature bear 12 letters in a row, wrapping after z: creature 1 begins
        /// with "Thing c 1". One letter therefore occurs in the drops of some creatures only.
        /// </summary>
        static Boss Creature(int number) => new()
        {
            template = number, name = $"Creature {number}", kind = "mob", level = number % 120, hp = 100 * number,
            spawns = 3, scene = $"Place {number % Places}", active = true,
            drops = [.. Enumerable.Range(1, DropsEach).Select(item => new QelBestiaryWindow.Drop
            {
                item = item, name = $"Thing {(char)('a' + (number + item) % 26)} {item}", quality = 3, chance = 0.1f,
            })],
        };
    }

    [Measures("bestiary")]
    public static void Run()
    {
        Yard.StartWithItems(DropsEach);
        MockSource = new Book();
        SceneObject.Build("Bestiary", static owner => owner.Add<QelBestiaryWindow>());
        Pace.MeasureOpenings(QelBestiaryWindow.Open, QelBestiaryWindow.Close);
        var search = QelBestiaryWindow.Instance!.Need<TextField>("bs_search");
        Pace.Cost("a letter typed into the search", round => search.Value = $"{(char)('a' + round % 26)}");
        QelBestiaryWindow.Close();
        Engine.Stop();
    }
}
