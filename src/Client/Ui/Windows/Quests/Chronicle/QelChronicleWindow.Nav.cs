/*
 * Builds the list of cards for the open tab: acts of the main story, regions with orders, or the
 * lists of the journal. BuildNav has to run before PaintNav, which makes fresh cards from the
 * quest book's present state and shows them through BindCard. A click goes to PickNav, and Nav
 * then says which card is marked. PaintGround picks the picture behind the window from the
 * selected quest, or from Nav when none is selected.
 */
using System.Globalization;
using State = Qel.QelQuestBook.State;

namespace Qel;

// The cards at the left, and the picture of the region behind it all.
public sealed partial class QelChronicleWindow
{
    const string Completed = "COMPLETE", JournalArt = "journal", RegionPrefix = "apva.";

    sealed record NavCard(string Key, string Title, string Subtitle, string Art, int Done)
    {
        public string Numeral { get; init; } = "";
        /// <summary>Null for a card that only tells a number.</summary>
        public int? Count { get; init; }
        public bool IsLocked { get; init; }
        public string Tag { get; init; } = "";
        /// <summary>Said at a click, in place of turning to it.</summary>
        public string? Excuse { get; init; }
    }

    static readonly string[] regions = ["shambala", "ruins", "forge", "tomb", "exile", "rozoz", "mudha", "zurorud", "pamir"];
    static readonly string[] numerals = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];

    KeyedList<string, NavCard> cards = null!;

    /// <summary>
    /// Counts from 1: 4 gives "IV", while 0 and 11 lie outside the table and come out as plain
    /// digits.
    /// </summary>
    public static string Roman(int n) => numerals.ElementAtOrDefault(n - 1) ?? n.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// "apva.forge" gives "forge"; a line that matches no region gets the journal's art.
    /// </summary>
    static string RegionArt(string lineId) => Array.Find(regions, region => lineId == RegionPrefix + region) ?? JournalArt;
    static string ChapterRegion(string chapterId) => Acts.Find(act => act.id == chapterId)?.region ?? "zurorud";
    static string RegionOf(QuestDef q) => q.IsMain ? ChapterRegion(q.chapter) : RegionArt(q.line);
    static string LoaderKey(string region) => region switch { "tomb" => "emperors-tomb", JournalArt or "" => "ravodeze", _ => region };

    string NavRegion() => tab switch { Tab.Main => ChapterRegion(Nav), Tab.Apva => RegionArt(Nav), _ => JournalArt };

    void BuildNav() => cards = new(Need<ScrollView>("qs_nav"), "quests/card", static card => card.Key, BindCard)
    {
        SelectedClass = "cqn--on",
        Clicked = (card, _) =>
        {
            // A card with an excuse leaves Nav as it was, so the Select below puts the mark back
            // on the card that is really open.
            if (card.Excuse is null) PickNav(card.Key);
            else Say(card.Excuse);
            cards.Select(Nav);
        },
    };

    void PaintNav()
    {
        var (caption, shown) = tab switch
        {
            Tab.Main => ("THE ACTS", Acts.Select(ActCard)),
            Tab.Apva => ("THE REGIONS", QelQuestBook.Catalogue.lines.Where(static line => !line.IsMain).Select(RegionCard)),
            _ => ("YOUR JOURNAL", JournalCards()),
        };
        Need<Label>("qs_nav_t").Text = caption;
        cards.Show(shown);
        cards.Select(Nav);
    }

    void PaintGround()
    {
        // A selected quest decides before the card does, since its region can differ from the
        // card's, as in the journal.
        var key = LoaderKey(Selected is { } q ? RegionOf(q) : NavRegion());
        QelWindowGround.PaintBehind(Need("qs_paint"), key);
        if (Selected is not null) QelWindowGround.PaintBehind(Need("qs_hero"), key);
    }

    static NavCard ActCard(QuestChapter act, int place)
    {
        // Steps meant for other tribes are left out, or an act could never reach its full count
        // for this player.
        var steps = StepsOf(act.id).Where(QelQuestBook.TribeOk).Select(QelQuestBook.StateOf).ToList();
        var done = steps.Count(static state => state == State.Done);
        // An act without steps counts as locked, because TrueForAll holds for an empty list; the
        // check for more than 0 steps keeps it from being called complete.
        return new(act.id, act.title, $"{QelLevel.Band(act.minLevel, act.maxLevel, upper: true)}   ·   {InWords.Counted(steps.Count, "STEP")}", act.region, done)
        {
            Numeral = Roman(place + 1),
            Count = steps.Count,
            IsLocked = steps.TrueForAll(static state => state == State.Locked),
            Tag = steps.Count > 0 && done == steps.Count ? Completed : QelQuestBook.Current(QelQuestBook.MainLine)?.chapter == act.id ? "NOW" : "",
        };
    }

    static NavCard RegionCard(QuestLine line)
    {
        // What the people of the region have given the player stands among the orders.
        var orders = QelQuestBook.Line(line.id).Where(QelTitleQuestLine.IsListed).ToList();
        var isWritten = line.count != 0;
        var count = orders.Count(QelQuestBook.TribeOk);
        var levels = orders.Select(static q => q.level).ToList();
        // Level 0 is left out of the lower end: 0, 12 and 15 give a band from 12 to 15. The
        // defaults keep Min and Max from throwing when a region lists no orders.
        var band = QelLevel.Band(levels.Where(static level => level > 0).DefaultIfEmpty(1).Min(), levels.DefaultIfEmpty(0).Max(), upper: true);
        var done = orders.Count(IsFinished);
        // The order of the tests matters: an unwritten region also may have no orders, and must
        // not send the player to the ledger.
        var subtitle = !isWritten ? "BEING WRITTEN" : count == 0 ? QelTitleQuestLine.LockWords : $"{band}   ·   {InWords.Counted(count, "ORDER")}";
        return new(line.id, line.title, subtitle, RegionArt(line.id), done)
        {
            Count = count,
            IsLocked = !isWritten,
            Tag = count > 0 && done == count ? Completed : orders.Any(QelQuestBook.IsInHand) ? "IN HAND" : "",
            Excuse = isWritten ? null : $"APVA IS STILL WRITING THE ORDERS FOR {RichText.Escape(line.title)}",
        };
    }

    IEnumerable<NavCard> JournalCards()
    {
        return
        [
            List(JournalActive, "IN HAND", "EVERY QUEST YOU HAVE TAKEN"),
            List(JournalReady, "READY", "DONE - HAND THEM IN"),
            List(JournalTracked, "FOLLOWED", "ON YOUR SCREEN WHILE YOU PLAY"),
            List(JournalDone, "HANDED IN", "YOUR FINISHED STORY"),
        ];

        // The number of rows goes in as Done and Count stays null, so BindCard shows the bare
        // number without a bar.
        NavCard List(string key, string title, string subtitle) => new(key, title, subtitle, JournalArt, RowsFor(Tab.Journal, key).Count);
    }

    void BindCard(Element element, NavCard card)
    {
        element.Name = $"qs_nav_{card.Key}";
        element.Classes.Add($"cqn--{card.Art}");
        element.Classes.Set("cqn--locked", card.IsLocked);
        // Records compare by value, and the key keeps two cards apart. Items must already hold the
        // new cards when this runs.
        element.Classes.Set("cqn--last", card == cards.Items[^1]);
        // Any tag but the one for completion, so both "NOW" and "IN HAND", wears the "now" look.
        element.WearOneOf("cqn--", ["complete", "now"], card.Tag switch { "" => null, Completed => "complete", _ => "now" });
        element.Write("cqn__n", card.Numeral);
        element.Write("cqn__t", card.Title);
        element.Write("cqn__k", card.Count is null ? $"{card.Done}" : $"{card.Done} / {card.Count}");
        element.Write("cqn__s", card.Subtitle);
        element.Write("cqn__tag", card.Tag);
        element.FindByClass("cqn__bar")!.Displayed = card.Count is not null;
        // The 0 stands in only for a card without a count, whose bar has just been hidden.
        element.FindByClass("cqn__fill")!.FillTo(card.Done, card.Count ?? 0);
    }
}
