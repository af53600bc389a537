/*
 * Repaints the whole wardrobe from the inventory: counts, cards, hands, the plate and the buttons.
 * PaintWardrobe first collects the skins and checks the selection against them, as all later steps
 * read it. The avatar's preview and the rising motion are costly to repeat, so each is compared
 * with what was shown last and runs only on a change.
 */
using static Qel.QelSkinWear;
using static Qel.SkinFacts;

namespace Qel;

// The cards, and the plate below the body that tries one on.
sealed partial class WardrobePage
{
    // What was shown last: only what is new rises into its place.
    (bool Bag, int Count)? cardsShown;
    /// <summary>
    /// Null until the first paint, and 0 when the plate was last painted without a skin.
    /// </summary>
    long? plateShown;
    (int Template, Hand Hand)? tried;

    bool IsLooseSelected => selected.IsBagCell;

    /// <summary>The selected skin, if it is one of the gallery's.</summary>
    InvItem? GallerySkin => selected.IsEquipCell ? selected.item : null;

    /// <summary>
    /// Only daggers have a choice of hand; for other skins the picked hand is ignored.
    /// </summary>
    Hand HandFor(InvItem? skin) => IsDaggerSkin(skin) ? hand : Hand.Main;

    public void PaintWardrobe()
    {
        var gallery = Gallery.ToList();
        // Must come before the selection is checked, which searches the loose skins too.
        CollectBag();
        // A selection is of one skin: when that has left its place, nothing is selected.
        selected = gallery.Concat(loose).FirstOrDefault(cell => cell == selected && cell.item?.id == selected.item?.id);

        PaintCounts(gallery);
        PaintCards(bagMode ? loose : gallery);
        PaintHands();
        TryOn();
        PaintWardrobePlate(selected.item);
        PaintWardrobeVerbs();
        PaintNote();
    }

    void CollectBag() => loose = [.. source.EnumerateBagSlots(includeEmpty: false).Where(static cell => IsSkinSlot(cell.item!.equipSlot))];

    void PaintCounts(List<InvSlotRef> gallery)
    {
        var filled = gallery.Count(static socket => !socket.IsEmpty);
        Line("count").Text = Line("galnote").Text = $"{filled} / {gallery.Count}";
        Line("bagnote").Text = $"{loose.Count}";
        // Pips count and do not map sockets: with 3 of 6 filled the first three light up,
        // whichever sockets hold the skins.
        foreach (var (i, pip) in pips.Index())
        {
            pip.Displayed = i < gallery.Count;
            pip.Classes.Set("wd__pip--on", i < filled);
        }
        foreach (var on in (string[])["wd__tab--on", "k-tab--on"])
        {
            Piece("tab_gal").Classes.Set(on, !bagMode);
            Piece("tab_bag").Classes.Set(on, bagMode);
        }
    }

    void PaintCards(List<InvSlotRef> cells)
    {
        // An empty bag still shows one card, which carries the words NO LOOSE SKINS.
        var count = bagMode ? Math.Max(1, cells.Count) : cells.Count;
        EnsureCards(count);
        foreach (var (i, card) in cards.Index())
        {
            // Cards are kept when the list shrinks. Those past its end get an empty cell and are
            // hidden.
            var cell = cells.ElementAtOrDefault(i);
            card.Root.Displayed = i < count;
            card.PaintCard(cell.item, cell == selected, inGallery: !bagMode);
        }

        if (cardsShown == (bagMode, cells.Count)) return;
        cardsShown = (bagMode, cells.Count);
        // Each card starts 38 ms after the one before: 40, 78, 116 ms and so on.
        foreach (var (i, card) in cards.Take(count).Index()) motion.Rise(card.Root, delayMs: 40 + 38 * i, drop: 26, ms: 300);
    }

    /// <summary>A loose skin is not tried on: the avatar carries only those of the gallery.</summary>
    void TryOn()
    {
        // Template 0 stands for no skin, which is also what a loose one gives. The hand is part of
        // the comparison, so picking another hand for a dagger previews it again.
        var wanted = (Template: SkinOf(GallerySkin)?.templateId ?? 0, Hand: HandFor(selected.item));
        if (wanted == tried) return;
        tried = wanted;
        Preview(wanted.Template, wanted.Hand);
        TriedOn();
    }

    void PaintWardrobePlate(InvItem? skin)
    {
        var tier = Line("tier");
        tier.Text = skin is null ? "" : TierOf(skin);
        tier.Style.Colour = TierColor(tier.Text);
        Line("name").Text = skin is null ? "YOU" : RichText.Escape(skin.name);

        var (what, warns) = skin is null ? ("Tap a skin to try it on", false) : WhatIsTried(skin);
        Line("what").Text = what;
        Line("what").Classes.Set("wd__what--warn", warns);

        if (plateShown == (skin?.id ?? 0)) return;
        plateShown = skin?.id ?? 0;
        motion.Rise(Piece("plate"), delayMs: 0, drop: 14, ms: 260);
    }

    (string Text, bool Warns) WhatIsTried(InvItem skin)
    {
        // The order of the tests matters: the last line may name the off hand without asking,
        // because by then one of the hands is known to hold the type.
        var type = TypeOf(skin);
        var lead = type.ToUpperInvariant() + "  ·  ";
        if (IsLooseSelected) return (lead + "in your bag, add it to the gallery to try it on", false);
        if (SkinOf(skin) is null) return ("Not in this version's skin list yet", true);
        if (!HeldType(type)) return (lead + "trying it on, you are not holding one", true);
        if (IsDaggerSkin(skin)) return ("DAGGER  ·  trying it on, choose the hand above", false);
        return (lead + "trying it on your " + (IsTwoHanded(type) ? "hands" : HeldIn(off: false, type) ? "main hand" : "off hand"), false);
    }
}
