/*
 * Fills the shelf with tiles, from the wares when buying and from the bags when selling, and lets
 * a type chip and a search narrow them. PaintShelf makes an Offer of each ware or stack, filters
 * them and hands them to a keyed list, which draws them through MakeTile and ShowTile. A tap goes
 * to Add for a ware and to PutOnTray for a stack. Templates are looked up through a cache that
 * lasts until ResetShelf.
 */
using System.Globalization;
using Selvane;
using static Qel.Reckoning;

namespace Qel;

// The tiles: the merchant's wares, or the stacks in the bags, narrowed by a chip and a search.
public sealed partial class QelMerchantWindow
{
    const float HoldMs = 450, HoverMs = 320;
    const string AllTypes = "ALL";

    static readonly float[] NameSizes = [22, 20, 18, 16];

    /// <summary>A ware with its template, or a stack of the player's.</summary>
    sealed record Offer(Ware? Ware, SelvaneInventoryItem? Item, string Name);

    readonly CardReader reader = new(HoldMs, HoverMs);

    /// <summary>Each lookup makes a new item, and names a missing one in the log.</summary>
    readonly Dictionary<int, SelvaneInventoryItem?> templates = [];

    /// <summary>
    /// Holds a type in the form TypeOf gives, trimmed and in capitals, since the filter compares
    /// the two exactly.
    /// </summary>
    string chip = AllTypes;
    KeyedList<string, string> chips = null!;
    KeyedList<(bool IsWare, long Id), Offer> shelf = null!;

    static string TypeOf(SelvaneInventoryItem? item) => item?.itemType.Trim().ToUpperInvariant() ?? "";

    /// <summary>
    /// Items without a type are left out, so no blank chip appears. The fixed order lets PaintChips
    /// compare one paint's list with the last.
    /// </summary>
    static string[] TypesOf(IEnumerable<SelvaneInventoryItem?> items) =>
        [.. items.Select(TypeOf).Where(type => type.Length > 0).Distinct().Order(StringComparer.Ordinal)];

    /// <summary>
    /// Joins both fields, so the word may stand in either, in any case and within a longer word.
    /// </summary>
    static bool IsJunk(SelvaneInventoryItem item) => $"{item.itemType} {item.subType}".Contains("JUNK", StringComparison.OrdinalIgnoreCase);

    /// <summary>Why the merchant will not take it; empty when he will.</summary>
    static string Unsellable(SelvaneInventoryItem item) => item switch
    {
        { isBound: true } => "BOUND - CANNOT SELL",
        { sellable: false } => "CANNOT BE SOLD",
        { cost: < 1 } => "WORTH NOTHING HERE",
        _ => "",
    };

    /// <summary>
    /// The template's own level goes first, then the first "Level" among the paired requirements
    /// whose value is a number. "Level" with "12" gives 12, and 0 means no requirement.
    /// </summary>
    static int ReqLevel(SelvaneInventoryItem? template)
    {
        if (template is null) return 0;
        if (template.reqLevel > 0) return template.reqLevel;
        foreach (var (type, value) in template.itemReqTypes.Zip(template.itemReqValues))
            if (type == "Level" && int.TryParse(value, CultureInfo.InvariantCulture, out var level)) return level;
        return 0;
    }

    /// <summary>
    /// A null is kept as well, so a missing template is asked for only once until the cache is
    /// cleared.
    /// </summary>
    SelvaneInventoryItem? Template(int templateId) =>
        templates.TryGetValue(templateId, out var known) ? known : templates[templateId] = Src.Template(templateId);

    string NameOf(int templateId) => Template(templateId)?.ShownName ?? $"Item #{templateId}";

    void BuildShelf(Wiring wiring)
    {
        chips = new(Piece("ct_chips"), "trading/chip", type => type, (row, type) =>
        {
            row.Name = $"ct_chip_{row.IndexInParent}";
            row.Classes.Set("k-chip--on", type == chip);
            row.Find<Label>()!.Text = RichText.Escape(Cap(type));
        })
        { SelectedClass = null, Clicked = (type, _) => PickChip(type) };
        // An offer without a ware has an item, which is why its Oid can be read here. The flag in
        // the key keeps template ids apart from stack ids.
        shelf = new(Piece("ct_shelf"), MakeTile, offer => (offer.Ware is not null, offer.Ware?.templateId ?? offer.Item!.Oid), ShowTile)
        {
            SelectedClass = null, Empty = Piece("ct_empty"), Clicked = (offer, _) => Tap(offer),
        };
        wiring.On<ValueChange<string>>(Piece("ct_search"), _ => PaintSoon());
    }

    void ResetShelf()
    {
        chip = AllTypes;
        templates.Clear();
        // Set silently so that clearing the field does not set off its own change handler.
        Piece<TextField>("ct_search").SetSilently("");
        Piece<ScrollView>("ct_scroll").Offset = default;
    }

    void PickChip(string type)
    {
        chip = type;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void PaintChips(string[] types)
    {
        string[] wanted = [AllTypes, .. types.Except([AllTypes])];
        // When the types change, the chosen one may be gone, and the filter would then hide
        // everything with no chip lit. So the choice falls back to all.
        if (!wanted.SequenceEqual(chips.Items)) chip = AllTypes;
        chips.Show(wanted);
    }

    void PaintShelf(List<SelvaneInventoryItem> carried)
    {
        var buys = mode == Mode.Buy;
        var search = Piece<TextField>("ct_search").Value.Trim();
        var offers = buys
            ? wares.Select(ware => new Offer(ware, Template(ware.templateId), NameOf(ware.templateId)))
            : carried.Select(item => new Offer(null, item, item.ShownName));
        // Counted before the tiles are shown, because ShowWare reads it. Two stacks of 20 and 5 of
        // one template give 25.
        owned = carried.GroupBy(item => item.templateId).ToDictionary(alike => alike.Key, alike => alike.Sum(item => (long)item.count));
        // An empty search matches every name. A ware whose template is missing counts as having no
        // name or type, so it shows only under all types with nothing typed.
        shelf.Show(offers.Where(offer =>
            (chip == AllTypes || TypeOf(offer.Item) == chip) && (offer.Item?.ShownName ?? "").Contains(search, StringComparison.OrdinalIgnoreCase)));

        Set("ct_empty", buys
            ? wares.Count > 0
                ? "Nothing on the shelf matches that."
                : "The shelf is bare: the merchant's list has not arrived, or this merchant sells nothing."
            : carried.Count > 0 ? "Nothing in your bag matches that." : "Your bag is empty.");
        Set("ct_shelfcap", buys ? "The shelf" : "Your bag");
        Set("ct_shelfn", InWords.Counted(shelf.Items.Count, buys ? "ware" : "stack"));
        Set("ct_hint", buys
            ? "Tap a ware to add it to your basket. Hold it to read it."
            : "Tap a stack to put it on the tray. Bound gear cannot be sold.");
    }

    void Tap(Offer offer)
    {
        // Asked first, so that a press the reader does not take for a tap picks nothing.
        if (!reader.IsTap()) return;
        // A sold-out ware matches neither branch and does nothing. A stack needs an Oid other than
        // 0, as the tray is keyed by it.
        if (offer.Ware is { stock: not 0 } ware) Add(ware.templateId);
        else if (offer is { Ware: null, Item: { } stack } && stack.Oid != 0 && Unsellable(stack).Length == 0) PutOnTray(stack);
    }
}
