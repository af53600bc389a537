/*
 * Answers a client's question about what up to eight creatures may leave behind. Show reads the
 * ids, looks each up in the book and refuses the whole request if the tables are closed or one id
 * is unknown. Otherwise it gathers the drops of the creatures through DropsOf and sends one page
 * of rows. DropsOf asks BossResults and Items, so the answer follows the same data as the loot.
 * Toggle flips the saved Switch that Show checks first.
 */
using System.Globalization;

namespace Realm;

/// <summary>Tells what creatures leave, by the very tables that they leave it by.</summary>
[Feature]
public sealed class Bestiary(World world) : Feature(world)
{
    const string Subtype = "sv.QEL_BESTIARY";
    /// <summary>
    /// Chances go out as whole numbers out of Whole: 0.25 is sent as 2500.
    /// </summary>
    const int RowsOfAPage = 30, MostCreatures = 8, Whole = 10_000;

    [Saved("bestiary")]
    sealed record Switch { public bool IsOff { get; set; } }

    /// <summary>A possible find of one kill, with its chance from 0 to 1.</summary>
    public sealed record Drop(Definition Item, double Chance, int Least, int Most);

    /// <summary>The best fighter's prize and what is split come with every kill of a boss. Money has no place in the book.</summary>
    public IEnumerable<Drop> DropsOf(Definition creature)
    {
        var sure = World.Get<BossResults>().DropsOf(creature.Name).Select(name => new Drop(World.Book.Find("items", name)!, 1, 1, 1));
        // Entries that name no item, such as money, are left out. One without a chance counts as
        // certain, and "most" is lifted to "least" where it is lower: 3 and 2 become 3 and 3.
        var rolled = from entry in World.Get<Items>().LootOf(creature.Name)
            where World.Book.Find("items", entry.Name) is not null
            let least = entry.Int("least", 1)
            select new Drop(World.Book.Find("items", entry.Name)!, entry.Has("chance") ? entry.Float("chance") : 1,
                least, Math.Max(least, entry.Int("most")));
        // The sort is stable, so a boss's sure finds stay ahead of rolled ones that are certain
        // too.
        return sure.Concat(rolled).OrderByDescending(static drop => drop.Chance);
    }

    [Request(Subtype, "verb", "drops")]
    void Show(Player player, Properties request)
    {
        var key = request.Need<string>("tids");
        var page = request.Need<int>("page");
        var number = request.Need<int>("req");
        // Ids after the eighth are dropped without a word, though the answer repeats the whole
        // key. What is no number becomes null, and so "unknown".
        var creatures = key.Split(',').Take(MostCreatures)
            .Select(id => int.TryParse(id, CultureInfo.InvariantCulture, out var template) ? World.Book.Find("creatures", template) : null).ToArray();
        var refusal = World.State<Switch>().IsOff ? "off" : creatures.Contains(null) ? "unknown" : null;
        if (refusal is not null)
        {
            player.Tell("qelBest.err", new() { ["req"] = number, ["code"] = refusal, ["text"] = "" });
            return;
        }

        var drops = creatures.SelectMany(creature => DropsOf(creature!)).ToArray();
        // Pages count from 0. The clamp keeps a negative or huge page from spoiling the product; a
        // page past the end has no rows.
        var rows = drops.Skip(Math.Clamp(page, 0, drops.Length) * RowsOfAPage).Take(RowsOfAPage);
        // 31 drops make (31 + 29) / 30 = 2 pages, and none still make one. A chance of 0.00001
        // would round to 0 and is sent as 1, so that no possible find looks impossible.
        player.Tell("qelBest.drops", new()
        {
            ["req"] = number, ["tids"] = key, ["page"] = page, ["ver"] = World.Get<Events>().Phase, ["unit"] = Whole,
            ["pages"] = Math.Max(1, (drops.Length + RowsOfAPage - 1) / RowsOfAPage), ["total"] = drops.Length, ["nodrop"] = Flag(drops.Length == 0),
            ["rows"] = TextRows.Of(rows, static drop => TextRows.Row(
                drop.Item.Id, drop.Item.Name, "", drop.Item.Int("quality", 1), Math.Max(1, (int)Math.Round(drop.Chance * Whole)),
                drop.Least, drop.Most, "")),
        });
    }

    /// <summary>Closes the live tables for everybody, and opens them again.</summary>
    [Practice("bestiary")]
    void Toggle(Player player)
    {
        var mine = World.State<Switch>();
        mine.IsOff = !mine.IsOff;
        player.Inform($"The bestiary's live tables are {(mine.IsOff ? "closed" : "open")}.");
    }
}
