/*
 * Turns the achievements into the ledger's entries and works out what follows for each: its offer,
 * prize, rewards, lock and progress. Rebuild fills entries, byId and byName in one pass, and the
 * conqueror checks look up earlier titles in byId, so they depend on a rebuild having run. The
 * lookups ask a service only while it is Known; otherwise they give null or an empty list, the
 * same as for a title that has nothing.
 */
using static Qel.TitleCategories;

namespace Qel;

// How the achievements become the ledger's titles, and what follows from the services for each.
public sealed partial class QelLedgerWindow
{
    /// <summary>
    /// These are positions in Chapters. Rebuild uses the number of a category directly as its
    /// chapter, so the enum and that table must stay in step.
    /// </summary>
    const int SpecialChapter = (int)Category.Special, ConquerorChapter = (int)Category.Conqueror, DeedsChapter = 4, CollectionChapter = 5;

    /// <summary>Without them every title is a deed.</summary>
    public TitleCategories? categories = Resources.Load<TitleCategories>(TitleCategories.Path);

    readonly Dictionary<string, Entry> byName = [];
    readonly Dictionary<int, Entry> byId = [];
    List<Entry> entries = [];
    bool hasAnyData;

    void Rebuild()
    {
        var worn = Src.WornTitle;
        var deeds = 0;
        List<Entry> found = [];
        byName.Clear();
        byId.Clear();
        // Once a list with titles has been seen this stays true, even if a later list is empty.
        hasAnyData |= Src.Achievements.Count > 0;
        foreach (var title in Src.Achievements.Where(static title => title.id > 0 && title.name.Length > 0))
        {
            var category = categories?.Categorize(title.id) ?? Category.None;
            // Titles without a category are numbered in the order they arrive; the others take
            // their place from the category's own list of ids.
            var (inChapter, order) = category == Category.None ? (DeedsChapter, deeds++) : ((int)category, PlaceIn(category, title.id));
            var state = title.active ? (title.name == worn ? State.Worn : State.Earned) : title.value > 0 ? State.Progress : State.Locked;
            var entry = new Entry(title, inChapter, order, categories?.GetMetadata(title.id), state);
            found.Add(entry);
            // Indexed before the Mine filter below, so a title left out of the list can still be
            // found as a prerequisite. On a duplicate id the first one stays.
            byId.TryAdd(title.id, entry);
            if (QelTitleBadges.Key(title.name) is [_, ..] key) byName.TryAdd(key, entry);
        }
        entries = [.. found.Where(Mine).OrderBy(static entry => (entry.chapter, entry.order))];
    }

    /// <summary>
    /// Counts the ids that stand before this one. In the list 7, 9, 4 the id 4 gets place 2, and an
    /// id that is missing gets 3, behind all the rest.
    /// </summary>
    int PlaceIn(Category category, int id) => categories?.GetIds(category).TakeWhile(other => other != id).Count() ?? 0;

    static Offer? OfferFor(Entry? entry) => entry is not null && QuestSource.Known ? QuestSource.For(entry.a.id) : null;
    static Prize? PrizeFor(Entry entry) => entry.IsConqueror && ConquerorSource.Known ? ConquerorSource.For(entry.a.id) : null;
    static IReadOnlyList<Reward> RewardsFor(Entry entry) =>
        (!entry.IsConqueror && RewardSource.Known ? RewardSource.For(entry.a.id) : null) ?? [];

    /// <summary>The quest of a running offer, if the quest book has it.</summary>
    static QuestDef? TitleQuestDef(Offer? offer) => offer is { alreadyRunning: true, questTitle.Length: > 0 }
        ? QelQuestBook.Line(QelTitleQuestLine.Kind)
            .FirstOrDefault(quest => offer.questTitle.Equals(quest.title, StringComparison.OrdinalIgnoreCase))
        : null;

    /// <summary>Another god's quest is neither listed nor counted, unless its title is held.</summary>
    static bool Mine(Entry entry) => entry.IsHeld || Src.God <= 0 || OfferFor(entry) is not { faction: > 0 } offer || offer.faction == Src.God;

    static bool ComingSoon(Entry entry, Offer? offer) => entry is { state: State.Locked, IsConqueror: false, a.max: < 2 } && offer is null;

    /// <summary>Why a quest cannot be begun.</summary>
    static string Gate(Offer offer)
    {
        // The god is checked before the level, and the level before the service's own refusal. A
        // player level of 0 skips the level check.
        if (offer.faction > 0 && offer.faction != Src.God) return $"Only for followers of {Gods.NameOf(offer.faction, "one god")}.";
        return Src.Level > 0 && Src.Level < offer.minLevel ? $"Reach {QelLevel.Word(offer.minLevel)} to start this." : offer.refusal;
    }

    /// <summary>Until the prizes are known, the pairs of the categories tell.</summary>
    int ConqPrereq(Entry entry) => !entry.IsConqueror ? -1
        : PrizeFor(entry)?.prereq ?? (entry.order % 2 == 1 ? categories!.conquerorTitleIds[entry.order - 1] : -1);

    /// <summary>
    /// A prerequisite that is not in byId counts as not held, so the title stays locked; a
    /// prerequisite of 0 or less means there is none.
    /// </summary>
    bool ConqLocked(Entry entry) =>
        !entry.IsHeld && ConqPrereq(entry) is > 0 and var before && byId.GetValueOrDefault(before) is not { IsHeld: true };

    /// <summary>The server's count runs on through the chain; this title's own share begins where the one before ended.</summary>
    static (int Done, int Need) ConqProgress(Entry entry)
    {
        var prize = PrizeFor(entry);
        // Kept at 0 or more because Math.Clamp throws when its upper bound is below its lower one.
        var need = Math.Max(0, prize is { kills: > 0 } ? prize.kills : entry.a.max);
        var carried = prize is null ? 0 : Math.Max(0, (long)prize.total - prize.kills);
        // With kills 50 and total 80, 30 are carried over from earlier titles: a server count of
        // 45 gives 15 of 50, a count of 20 gives 0, and a count of 100 stops at 50.
        return ((int)Math.Clamp(entry.a.value - carried, 0, need), need);
    }

    string EarnFirst(Entry entry) => $"Earn {Q(byId.GetValueOrDefault(ConqPrereq(entry))?.a.name ?? "the tier before it")} first.";

    static string Hunt(long kills, Prize prize) => $"Defeat {kills:N0} {prize.mob} at any level";

    static Picture? PortraitOf(Prize? prize) => QelMobFaces.For(prize?.face);

    static string Q(string name) => $"« {QelLocalize.T(name)} »";
}
