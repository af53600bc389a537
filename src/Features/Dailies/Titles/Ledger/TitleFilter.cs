/*
 * Decides which titles of a chapter the list holds and in which order. The constructor builds the
 * chips, and a tap changes Chosen or byProgress and then calls the callback, after which the owner
 * is expected to ask Of for the list and Paint for the chips. Passes holds the rules for both, so
 * the number on a chip agrees with the list it leads to.
 */
using static Qel.LedgerTitles;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The chips above the list: which titles of a chapter it holds, and in which order.</summary>
sealed class TitleFilter
{
    /// <summary>
    /// The order is shared with FilterWords and with the children of the filter row: the
    /// constructor casts a word's index to this type, and Paint finds a chip by its value. Change
    /// them together.
    /// </summary>
    public enum Filter { All, Ready, InProgress, Earned, Locked }

    /// <summary>
    /// Index into Sorts of the one chip that reacts to a tap. The others are drawn switched off and
    /// get no handler.
    /// </summary>
    const int LiveSort = 2;

    static readonly string[] FilterWords = ["ALL", "READY", "IN PROGRESS", "EARNED", "LOCKED"];
    static readonly string[] Sorts = ["RARITY", "COST", "BY PROGRESS", "NEWEST"];

    readonly Element filters, sorts, sortCaption;
    readonly LedgerTitles titles;
    bool byProgress;

    public TitleFilter(Wiring wiring, Element window, LedgerTitles titles, Action changed)
    {
        this.titles = titles;
        filters = window.Need("lg_filter");
        sorts = window.Need("lg_sort");
        sortCaption = window.Need("lg_sortk");
        foreach (var (number, word) in FilterWords.Index())
            Choose(AddChip(filters, $"lg_f_{number}", word), () => Chosen = (Filter)number);
        foreach (var (number, word) in Sorts.Index())
        {
            var chip = AddChip(sorts, $"lg_s_{number}", word);
            chip.Classes.Set("chip--off", number != LiveSort);
            if (number == LiveSort) Choose(chip, () => byProgress = !byProgress);
        }

        void Choose(Element chip, Action change) => wiring.Tap(chip, () =>
        {
            change();
            changed();
        });
    }

    public Filter Chosen { get; private set; }

    /// <summary>Changes whenever another list is asked for.</summary>
    public (Filter, bool ByProgress) Key => (Chosen, byProgress);

    /// <summary>
    /// Does not call the callback, so the caller has to repaint.
    /// </summary>
    public void Reset()
    {
        Chosen = Filter.All;
        byProgress = false;
    }

    /// <summary>
    /// Sorts by state first and by percentage within a state; equal entries keep the order they
    /// came in. The result is lazy: Chosen is read while it is being enumerated, byProgress when Of
    /// is called.
    /// </summary>
    public IEnumerable<Entry> Of(IEnumerable<Entry> entries)
    {
        var listed = entries.Where(entry => Passes(entry, Chosen));
        return byProgress ? listed.OrderByDescending(static entry => (entry.state, entry.Pct)) : listed;
    }

    /// <param name="faces">How many faces the collection lists; null on the other chapters.</param>
    public void Paint(int chapter, int? faces)
    {
        // The collection lists faces and not titles, so the other filters have no meaning there,
        // and an earlier choice is dropped for good.
        if (faces is not null) Chosen = Filter.All;
        foreach (var one in Enum.GetValues<Filter>())
        {
            var chip = filters.Children[(int)one];
            // Counts over the whole chapter and not over the filtered list, so each chip tells
            // what a tap on it would bring.
            var count = one == Filter.All && faces is { } shown ? shown : titles.Of(chapter).Count(entry => Passes(entry, one));
            chip.Classes.Set("chip--on", one == Chosen);
            chip.Classes.Set("chip--off", faces is not null && one != Filter.All);
            chip.Classes.Set("chip--can", one == Filter.Ready && count > 0);
            chip.Need<Label>("count").Text = $"{count}";
        }
        sorts.Children[LiveSort].Classes.Set("chip--on", byProgress);
        sorts.Displayed = sortCaption.Displayed = faces is null;
    }

    static Element AddChip(Element host, string name, string word)
    {
        var chip = Layout.Need("titles/chip").CreateOne();
        chip.Need<Label>("word").Text = word;
        chip.Name = name;
        host.Add(chip);
        return chip;
    }

    /// <summary>
    /// A held title passes only All and Earned. An unheld conqueror falls under exactly one of
    /// Locked, InProgress and Ready. Other titles are judged by their quest offer, and one that has
    /// no offer, no progress and is not coming soon appears under All alone.
    /// </summary>
    bool Passes(Entry entry, Filter which)
    {
        if (which == Filter.All) return true;
        if (entry.IsHeld || which == Filter.Earned) return entry.IsHeld && which == Filter.Earned;
        if (entry.IsConqueror)
            return which == (titles.ConqLocked(entry) ? Filter.Locked : ConqProgress(entry).Done > 0 ? Filter.InProgress : Filter.Ready);
        var offer = OfferFor(entry);
        return which switch
        {
            Filter.Ready => offer is { CanBegin: true },
            Filter.InProgress => entry.state == State.Progress || offer is { alreadyRunning: true },
            _ => offer is { IsRefused: true } || ComingSoon(entry, offer),
        };
    }
}
