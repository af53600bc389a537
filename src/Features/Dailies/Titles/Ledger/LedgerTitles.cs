using static Qel.QelLedgerWindow;
using static Qel.TitleCategories;
using Badge = Qel.QelTitleBadges.Badge;

namespace Qel;

/// <summary>The ledger's titles: how the achievements become them, and what follows from the services for each.</summary>
sealed class LedgerTitles
{
    public const int SpecialChapter = (int)Category.Special, ConquerorChapter = (int)Category.Conqueror, CollectionChapter = 5;
    const int DeedsChapter = 4;

    readonly Dictionary<string, Entry> byName = [];
    readonly Dictionary<int, Entry> byId = [];
    TitleCategories? categories;

    /// <summary>In the order of the chapters, without those of other gods.</summary>
    public List<Entry> All { get; private set; } = [];

    /// <summary>The achievements have been reported, even if there are none.</summary>
    public bool HasAnyData { get; set; }

    public void Rebuild(TitleCategories? sorted)
    {
        categories = sorted;
        var worn = Src.WornTitle;
        var deeds = 0;
        List<Entry> found = [];
        byName.Clear();
        byId.Clear();
        HasAnyData |= Src.Achievements.Count > 0;
        foreach (var title in Src.Achievements.Where(static title => title.id > 0 && title.name.Length > 0))
        {
            var category = categories?.Categorize(title.id) ?? Category.None;
            var (inChapter, order) = category == Category.None ? (DeedsChapter, deeds++) : ((int)category, PlaceIn(category, title.id));
            var state = title.active ? (title.name == worn ? State.Worn : State.Earned) : title.value > 0 ? State.Progress : State.Locked;
            var entry = new Entry(title, inChapter, order, categories?.GetMetadata(title.id), state);
            found.Add(entry);
            byId.TryAdd(title.id, entry);
            if (QelTitleBadges.Key(title.name) is [_, ..] key) byName.TryAdd(key, entry);
        }
        All = [.. found.Where(Mine).OrderBy(static entry => (entry.chapter, entry.order))];
    }

    public Entry? ById(int id) => byId.GetValueOrDefault(id);
    public IEnumerable<Entry> Of(int chapter) => All.Where(entry => entry.chapter == chapter);

    /// <summary>The title that a face was drawn for, if it is in the world.</summary>
    public Entry? TitleOf(Badge badge) => byName.GetValueOrDefault(badge.key);

    /// <summary>How many of the faces are the player's.</summary>
    public int BoundFaces() => QelTitleBadges.All.Count(badge => TitleOf(badge) is { IsHeld: true });

    int PlaceIn(Category category, int id) => categories?.GetIds(category).TakeWhile(other => other != id).Count() ?? 0;

    /// <summary>The title that a conqueror's needs first. Until the prizes are known, the pairs of the categories tell.</summary>
    int ConqPrereq(Entry entry) => !entry.IsConqueror ? -1
        : PrizeFor(entry)?.prereq ?? (entry.order % 2 == 1 ? categories!.conquerorTitleIds[entry.order - 1] : -1);

    public bool ConqLocked(Entry entry) => !entry.IsHeld && ConqPrereq(entry) is > 0 and var before && ById(before) is not { IsHeld: true };

    public string EarnFirst(Entry entry) => $"Earn {Q(ById(ConqPrereq(entry))?.a.name ?? "the tier before it")} first.";

    public static Offer? OfferFor(Entry? entry) => entry is not null && QuestSource.Known ? QuestSource.For(entry.a.id) : null;
    public static Prize? PrizeFor(Entry entry) => entry.IsConqueror && ConquerorSource.Known ? ConquerorSource.For(entry.a.id) : null;
    public static IReadOnlyList<Reward> RewardsFor(Entry entry) =>
        (!entry.IsConqueror && RewardSource.Known ? RewardSource.For(entry.a.id) : null) ?? [];

    /// <summary>The quest of a running offer, if the quest book has it.</summary>
    public static QuestDef? TitleQuestDef(Offer? offer) => offer is { alreadyRunning: true, questTitle.Length: > 0 }
        ? QelQuestBook.Line(QelTitleQuestLine.Kind)
            .FirstOrDefault(quest => offer.questTitle.Equals(quest.title, StringComparison.OrdinalIgnoreCase))
        : null;

    /// <summary>Another god's quest is neither listed nor counted, unless its title is held.</summary>
    static bool Mine(Entry entry) =>
        entry.IsHeld || Src.God <= 0 || OfferFor(entry) is not { faction: > 0 } offer || offer.faction == Src.God;

    public static bool ComingSoon(Entry entry, Offer? offer) =>
        entry is { state: State.Locked, IsConqueror: false, a.max: < 2 } && offer is null;

    /// <summary>Why a quest cannot be begun.</summary>
    public static string Gate(Offer offer)
    {
        if (offer.faction > 0 && offer.faction != Src.God) return $"Only for followers of {Gods.NameOf(offer.faction, "one god")}.";
        return Src.Level > 0 && Src.Level < offer.minLevel ? $"Reach {QelLevel.Word(offer.minLevel)} to start this." : offer.refusal;
    }

    /// <summary>The server's count runs on through the chain; this title's own share begins where the one before ended.</summary>
    public static (int Done, int Need) ConqProgress(Entry entry)
    {
        var prize = PrizeFor(entry);
        var need = Math.Max(0, prize is { kills: > 0 } ? prize.kills : entry.a.max);
        var carried = prize is null ? 0 : Math.Max(0, (long)prize.total - prize.kills);
        return ((int)Math.Clamp(entry.a.value - carried, 0, need), need);
    }

    public static string Hunt(long kills, Prize prize) => $"Defeat {kills:N0} {prize.mob} at any level";

    public static Picture? PortraitOf(Prize? prize) => QelMobFaces.For(prize?.face);

    public static string Q(string name) => $"« {QelLocalize.T(name)} »";

    /// <summary>Whether any of the texts holds what was typed into the search.</summary>
    public static bool IsSought(string search, params ReadOnlySpan<string> texts)
    {
        var words = search.Trim();
        foreach (var text in texts)
            if (QelLocalize.Holds(text ?? "", words)) return true;
        return false;
    }
}
