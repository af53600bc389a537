/*
 * Builds the card of one boon from a Boon, which is a snapshot of one moment. Paint calls BoonCard
 * for each boon and throws the old cards away, so nothing on a card is updated later except its
 * icon, which may arrive late. WayToMore needs the listed items, which Opened reads, and decides
 * whether the button works and what is said below it.
 */
using System.Globalization;
using Selvane;
using static Qel.KitElements;

namespace Qel;

// The card of one boon.
public sealed partial class QelTikoyWindow
{
    const string UsualGround = "forge";

    /// <summary>The pictures behind the cards, by effect.</summary>
    static readonly Dictionary<int, string> grounds = new() { [220082] = "zurorud", [221112] = "reed-village" };

    Element BoonCard(Boon boon, int index)
    {
        var body = Group("tkr-body",
        [
            SectionHead("BENEFITS"), Benefits(boon.Entry),
            SectionHead("TIME LEFT").With("tkr-gap"),
            Group("tkr-left", Words(boon.TimeLeft, "tkr-left__b"), Words($"of {InWords.Counted(boon.Days, "day")}", "tkr-left__s")),
            Group("tkr-segs", Enumerable.Range(0, boon.Segments).Select(place => Segment(boon, place))),
            Group("tkr-dates", Stamp("Started", boon.Held ? boon.Consumed : null), Stamp("Ends", boon.Held ? boon.Expiry : null)),
            Group("tkr-fill"), .. WayToMore(boon, index),
        ]);
        var card = Group("tkr-offer", Group("rw-inset"), Ground(boon), Group("tkr-crest"), body);
        card.Name = $"tk_card_{index}";
        return card.With("tkr-offer--dead", !boon.Held).With("tkr-offer--soon", boon.IsEnding);
    }

    static Element Ground(Boon boon)
    {
        // The order matters: a boon that is due has a share of 0 and so counts as ending too.
        // Asking IsDue first keeps it from reading "ENDING SOON".
        var (state, look) =
            !boon.Held ? ("NOT HELD", "dim") : boon.IsDue ? ("DUE", "soon") : boon.IsEnding ? ("ENDING SOON", "soon") : ("ACTIVE", "jade");
        // Starts out marked as having no picture; the mark goes when the icon is there. It stays
        // if no item is known or the item cannot be loaded.
        var icon = Group("tkr-ico tkr-ico--none");
        if (boon.Sku > 0 && SelvanePrefabManager.Instance?.LoadItem(boon.Sku) is { } item)
            LateIcon.ShowWhenThere(icon, () => item.Icon, () => icon.Classes.Remove("tkr-ico--none"));

        var key = grounds.GetValueOrDefault(boon.Entry.effectID, UsualGround);
        var words = Group("tkr-id", Words(boon.Entry.displayName.ToUpperInvariant(), "tkr-n"), Words(state, $"rw-pill tkr-state rw-pill--{look}"));
        // Paint finds the old grounds by the class "tkr-art" to release their pictures, so the
        // class must stay on the element that is painted here.
        var ground = Group("tkr-art", Group("tkr-veil"), Group("tkr-well", icon), words).With($"tkr-art--{key}", key != UsualGround);
        QelWindowGround.Paint(ground, key);
        return ground;
    }

    static Element SectionHead(string title) => Group("rw-sh", Group("rw-sh__l"), Words(title, "rw-sh__t"), Group("rw-sh__r"));

    static Element Benefits(WallClockEffectConfig.Entry entry) => entry.statBonuses.Count > 0
        ? Group("tkr-tiles", entry.statBonuses.OfType<WallClockEffectConfig.StatLine>().Select(Tile))
        : Words(string.IsNullOrEmpty(entry.note) ? "No stat bonus: the pack does its work on its own." : entry.note, "tkr-note");

    static Element Tile(WallClockEffectConfig.StatLine stat)
    {
        var icon = Group("tkr-tile__i");
        icon.Style.BackgroundImage = stat.icon;
        return Group("tkr-tile", icon, Words(stat.value, "tkr-tile__v"), Words(stat.label, "tkr-tile__k"));
    }

    /// <summary>
    /// With 10 of 30 days left, FilledSegments is 10, so places 0 to 9 are lit. Beyond 30 days a
    /// segment stands for more than a day: two days each for a boon of 60.
    /// </summary>
    static Element Segment(Boon boon, int place) => Group("tkr-seg")
        .With(boon.IsEnding ? "tkr-seg--soon" : "tkr-seg--f", place < boon.FilledSegments)
        .With("tkr-seg--last", place == boon.Segments - 1);

    static Element Stamp(string what, DateTime? when) => Group("tkr-date",
        Words(what, "tkr-date__k"), Words(when is { } time ? $"{DateText.Short(time, "MMM d, yyyy")}   {time:HH:mm}" : "Not yet", "tkr-date__v"));

    /// <summary>The button, and below it where it leads or why it leads nowhere.</summary>
    Element[] WayToMore(Boon boon, int index)
    {
        // A boon with no known item has Sku 0, which ReadListed leaves out, so it counts as not
        // listed and its button is off.
        var isListed = listed!.Contains(boon.Sku);
        var get = new Button { Name = $"tk_get_{index}", Classes = { "rw-cta", "tkr-cta" }, Enabled = isListed && CanReachStore };
        get.Add(Words(boon.Held ? $"GET {InWords.Counted(boon.Days, "MORE DAY")}" : $"GET {InWords.Counted(boon.Days, "DAY")}", "rw-bt"));
        get.With("rw-off", !get.Enabled).Clicked += () => Get(boon.Sku);

        // Not being listed is told first, since an open store would not help then. The last text
        // is left for a listed item with no way to the store.
        var why = Words(
            !isListed ? "Not in the Bazaar right now."
            : CanReachStore ? $"Opens the Bazaar on this pack. A new pack starts its own {InWords.Counted(boon.Days, "day")} when you use it."
            : "The Bazaar is not open in this scene.", "tkr-why");
        why.Name = $"tk_why_{index}";
        return [get, why];
    }
}
