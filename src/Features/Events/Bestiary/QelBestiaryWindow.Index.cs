/*
 * Turns the bosses that fit the tab or the search into one flat list, in which a caption line
 * precedes the bosses of each place. PaintIndex finds them, settles which boss is chosen, refills
 * the lines and refreshes the list view, which then fills its rows through BindLine. A tap on a
 * row only changes the chosen boss and asks for a repaint. With a search text the tab is ignored,
 * and drops count as well as names.
 */
using System.Text.RegularExpressions;
using static Qel.KitElements;

namespace Qel;

// The index: who rises where, and who has a name or a drop that is looked for.
public sealed partial class QelBestiaryWindow
{
    const float EntryHeight = 116;

    /// <summary>Somebody, or the caption of the place where the next ones rise.</summary>
    sealed record Line(string Scene, Boss? Boss, int Count = 0);

    /// <summary>
    /// Loaded on first use and then kept. Without the resource an empty atlas takes its place.
    /// </summary>
    static QelLoaderAtlas? places;

    /// <summary>
    /// The list view holds this very list, so it is cleared and refilled, not replaced, and needs a
    /// Refresh afterwards.
    /// </summary>
    readonly List<Line> lines = [];
    ListView index = null!;

    static QelLoaderAtlas Places => places ??= Resources.Load<QelLoaderAtlas>(QelLoaderAtlas.ResourcePath) ?? new();

    static string PlaceName(string scene) => Places.Resolve(scene) is { title: { Length: > 0 } title } ? title : QelLoaderAtlas.Pretty(scene);
    static string PlaceArt(string scene) => Places.Resolve(scene) is { art: { Length: > 0 } art } ? art : Places.fallbackArt;

    void BuildIndex()
    {
        index = Need<ListView>("bs_list");
        index.RowHeight = EntryHeight;
        index.RowHeightsVary = true;
        index.Selection = ListSelection.None;
        index.MakeRow = MakeLine;
        index.BindRow = (row, at) => BindLine(row, lines[at]);
        index.Items = lines;
        QelDragScroll.Enable(index.ScrollView);
    }

    /// <summary>
    /// The handler is attached once per row, while BindLine may give the row another line later. It
    /// therefore reads the boss from UserData at the moment of the tap; a caption has null there.
    /// </summary>
    Element MakeLine()
    {
        var row = Layout.Need("bestiary/entry").CreateOne();
        row.Need<Button>("boss").Clicked += () =>
        {
            if (row.UserData is not Boss boss || boss.template == chosen) return;
            QelUIAudio.Tick();
            chosen = boss.template;
            PaintSoon();
        };
        return row;
    }

    void PaintIndex()
    {
        var sought = Sought;
        // The drops are searched as the server has them, so far as it has told.
        var found = Find(tab, sought);
        // A choice that is still among the found stays; otherwise the first found is taken, or -1
        // if there is none. This comes before the refresh because BindLine marks the chosen row.
        if (!found.Exists(boss => boss.template == chosen)) chosen = found.FirstOrDefault()?.template ?? -1;
        lines.Clear();
        // Find has already put places and bosses in order, and GroupBy keeps it.
        foreach (var ofPlace in found.GroupBy(static boss => boss.scene))
        {
            lines.Add(new(ofPlace.Key, null, ofPlace.Count()));
            lines.AddRange(ofPlace.Select(static boss => new Line(boss.scene, boss)));
        }
        index.Refresh();
        Need("bs_searchx").Classes.Set("bs__searchx--on", sought.Length > 0);
        Need("bs_found").Classes.Set("bs__found--on", sought.Length > 0);
        Need<Label>("bs_found").Text = found.Count switch
        {
            0 => "NOTHING FOUND",
            1 => "1 MATCH",
            var count => $"{QelNum.N(count)} MATCHES",
        };
    }

    /// <summary>The creatures of a page, or all with a name or a drop like that. Those of a place stand together, the weakest first.</summary>
    static List<Boss> Find(int tab, string sought) =>
    [
        .. Src.Bosses.Where(boss => sought.Length == 0 ? TabOf(boss) == tab : Has(Clean(boss.name), sought) || Hit(boss, sought) is not null)
            .GroupBy(static boss => boss.scene).OrderBy(static ofPlace => ofPlace.Min(static boss => boss.level))
            .SelectMany(static ofPlace => ofPlace.OrderBy(static boss => boss.level).ThenBy(static boss => boss.name, StringComparer.Ordinal)),
    ];

    /// <summary>Of the drops with such a name the most frequent.</summary>
    static Drop? Hit(Boss boss, string sought) =>
        sought.Length == 0 ? null : DropsOf(boss).Where(drop => Has(drop.name, sought)).MaxBy(static drop => drop.chance);

    static bool Has(string text, string sought) => QelLocalize.Holds(text, sought);

    /// <summary>
    /// A row may have shown something else before, so each binding sets both parts' visibility
    /// anew.
    /// </summary>
    void BindLine(Element row, Line line)
    {
        row.UserData = line.Boss;
        var (place, entry) = (row.Need("place"), row.Need("boss"));
        place.Displayed = line.Boss is null;
        entry.Displayed = line.Boss is not null;
        if (line.Boss is not { } boss)
        {
            place.Need<Label>("name").Plain = QelLocalize.T(PlaceName(line.Scene));
            place.Need<Label>("count").Text = QelNum.N(line.Count);
            return;
        }
        // Null without a search, and also where only the boss's name matched; the row then shows
        // the summary.
        var hit = Hit(boss, Sought);
        var words = entry.Need<Label>("line");
        entry.Classes.Set("rw-ri--on", boss.template == chosen);
        entry.Need<Label>("level").Text = $"{boss.level}";
        entry.Need<Label>("title").Plain = QelLocalize.T(Clean(boss.name));
        entry.Need("party").Displayed = boss.guard;
        words.Plain = QelLocalize.T(hit is null ? Summary(boss) : $"Drops {hit.name}{Dot}{Odds(hit.chance)}");
        words.Style.Colour = hit is null ? null : ColourOf(hit);
    }

    static string Summary(Boss boss)
    {
        var live = LiveOf(boss);
        // The server's total covers all pages, the rows only those that have come: a total of 40
        // with 12 rows here gives "40 drops". Without an answer the total is 0 and the book's own
        // drops are counted.
        var count = Math.Max(LiveOf(boss)?.Total ?? 0, DropsOf(boss).Count);
        var drops = count > 0 ? $"{QelNum.N(count)} drop{(count == 1 ? "" : "s")}"
            : boss.note.Length > 0 ? "Clear chest"
            : boss.nodrop || live is { NoDrop: true } ? "No drops" : "No drops listed";
        return boss.spawns > 1 ? $"{QelNum.N(boss.spawns)} places{Dot}{drops}" : drops;
    }

    /// <summary>Servers number creatures of one name: "Stone Golem (12)".</summary>
    static string Clean(string name) => Number.Replace(name, "").Trim();

    /// <summary>
    /// Takes a closing bracket of digits, even an empty one, with the space before it. Something
    /// must stand before that space, so a name is never emptied by it; "Wolf (old)" stays whole.
    /// </summary>
    [GeneratedRegex(@"(?<=.) \(\d*\)$", RegexOptions.Singleline)]
    static partial Regex Number { get; }
}
