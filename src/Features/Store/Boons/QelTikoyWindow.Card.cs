using System.Globalization;
using Selvane;
using static Qel.CardPieces;

namespace Qel;

// The card of one boon.
public sealed partial class QelTikoyWindow
{
    const string UsualGround = "forge";

    /// <summary>By effect.</summary>
    static readonly Dictionary<int, string> grounds = new() { [220082] = "zurorud", [221112] = "reed-village" };

    Element BoonCard(Boon boon, int index)
    {
        var body = New("tkr-body",
        [
            SectionHead("BENEFITS"), Benefits(boon.Entry),
            SectionHead("TIME LEFT").With("tkr-gap"),
            New("tkr-left", Text(boon.TimeLeft, "tkr-left__b"), Text($"of {boon.Days} days", "tkr-left__s")),
            New("tkr-segs", Enumerable.Range(0, boon.Segments).Select(place => Segment(boon, place))),
            New("tkr-dates", Stamp("Started", boon.Held ? boon.Consumed : null), Stamp("Ends", boon.Held ? boon.Expiry : null)),
            New("tkr-fill"), .. WayToMore(boon, index),
        ]);
        var card = New("tkr-offer", New("rw-inset"), Ground(boon), New("tkr-crest"), body);
        card.Name = $"tk_card_{index}";
        return card.With("tkr-offer--dead", !boon.Held).With("tkr-offer--soon", boon.IsEnding);
    }

    static Element Ground(Boon boon)
    {
        var (state, look) =
            !boon.Held ? ("NOT HELD", "dim") : boon.IsDue ? ("DUE", "soon") : boon.IsEnding ? ("ENDING SOON", "soon") : ("ACTIVE", "jade");
        var icon = New("tkr-ico tkr-ico--none");
        if (boon.Sku > 0 && SelvanePrefabManager.Instance?.LoadItem(boon.Sku) is { } item)
            LateIcon.ShowWhenThere(icon, () => item.Icon, () => icon.Classes.Remove("tkr-ico--none"));

        var key = grounds.GetValueOrDefault(boon.Entry.effectID, UsualGround);
        var words = New("tkr-id", Text(boon.Entry.displayName.ToUpperInvariant(), "tkr-n"), Text(state, $"rw-pill tkr-state rw-pill--{look}"));
        var ground = New("tkr-art", New("tkr-veil"), New("tkr-well", icon), words).With($"tkr-art--{key}", key != UsualGround);
        QelWindowGround.Paint(ground, key);
        return ground;
    }

    static Element SectionHead(string title) => New("rw-sh", New("rw-sh__l"), Text(title, "rw-sh__t"), New("rw-sh__r"));

    static Element Benefits(WallClockEffectConfig.Entry entry) => entry.statBonuses.Count > 0
        ? New("tkr-tiles", entry.statBonuses.OfType<WallClockEffectConfig.StatLine>().Select(Tile))
        : Text(string.IsNullOrEmpty(entry.note) ? "No stat bonus: the pack does its work on its own." : entry.note, "tkr-note");

    static Element Tile(WallClockEffectConfig.StatLine stat)
    {
        var icon = New("tkr-tile__i");
        icon.Style.BackgroundImage = stat.icon;
        return New("tkr-tile", icon, Text(stat.value, "tkr-tile__v"), Text(stat.label, "tkr-tile__k"));
    }

    static Element Segment(Boon boon, int place) => New("tkr-seg")
        .With(boon.IsEnding ? "tkr-seg--soon" : "tkr-seg--f", place < boon.FilledSegments)
        .With("tkr-seg--last", place == boon.Segments - 1);

    static Element Stamp(string what, DateTime? when) => New("tkr-date",
        Text(what, "tkr-date__k"), Text(when?.ToString("MMM d, yyyy   HH:mm", CultureInfo.InvariantCulture) ?? "Not yet", "tkr-date__v"));

    /// <summary>The button, and below it where it leads or why it leads nowhere.</summary>
    Element[] WayToMore(Boon boon, int index)
    {
        var isListed = listed!.Contains(boon.Sku);
        var get = new Button { Name = $"tk_get_{index}", Classes = { "rw-cta", "tkr-cta" }, Enabled = isListed && CanReachStore };
        get.Add(Text(boon.Held ? $"GET {boon.Days} MORE DAYS" : $"GET {boon.Days} DAYS", "rw-bt"));
        get.With("rw-off", !get.Enabled).Clicked += () => Get(boon.Sku);

        var why = Text(
            !isListed ? "Not in the Bazaar right now."
            : CanReachStore ? $"Opens the Bazaar on this pack. A new pack starts its own {boon.Days} days when you use it."
            : "The Bazaar is not open in this scene.", "tkr-why");
        why.Name = $"tk_why_{index}";
        return [get, why];
    }
}
