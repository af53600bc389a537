/*
 * Manages the gallery of weapon skins: it puts a loose skin from the bag into a socket, and wears
 * or bares one that is already there. Paint works only while the hero page has the skins' group
 * open, and otherwise clears the stage. A loose skin selected in the bag takes precedence over the
 * gallery for the stage, the note and the wear button. The hand scope is kept between paints and
 * decides which hand a picked skin dresses. PushHandsToSkins is separate from painting and
 * restyles skins when the held weapons change.
 */
using Selvane;
using static Qel.SkinFacts;

namespace Qel;

/// <summary>The bar below the sockets of weapon skins, to wear them. It stands in where a layout has no wardrobe.</summary>
sealed class SkinBar
{
    /// <summary>
    /// These values are passed to QelSkinWear.Pick as the hand, so they must match what it takes.
    /// </summary>
    const int BothHands = 0, MainHand = 1, OffHand = 2;

    readonly NamedParts parts;
    readonly ILiveInventorySource source;
    readonly InventoryFace face;
    readonly InventoryDesk desk;
    readonly FigurePane figure;
    int handScope = BothHands;
    (string?, string?, int?, int?)? lastHands;

    public SkinBar(Wiring wiring, Element root, ILiveInventorySource source, InventoryFace face, InventoryDesk desk, FigurePane figure)
    {
        parts = new(root);
        this.source = source;
        this.face = face;
        this.desk = desk;
        this.figure = figure;
        wiring.Click(parts["iv_skin_wear"], WearFocusedSkin);
        wiring.Click(parts["iv_skin_bare"], BareFocusedSkin);
        wiring.Tap(parts["iv_skin_both"], () => SetHandScope(BothHands));
        wiring.Tap(parts["iv_skin_main"], () => SetHandScope(MainHand));
        wiring.Tap(parts["iv_skin_off"], () => SetHandScope(OffHand));
    }

    /// <summary>The sockets that are shown; null on any page but that of the skins.</summary>
    InvEquipGroup? SkinGroup => face is { ShowsHero: true, OpenGroup: { name: WardrobePage.SkinGroupName } skins } ? skins : null;

    InvItem? SelectedLooseSkin => face.Selected is { IsBagCell: true, item: { } item } && IsSkinSlot(item.equipSlot) ? item : null;

    /// <summary>
    /// Only the main hand is asked. Either the item's slot name or its subtype can mark it as
    /// two-handed.
    /// </summary>
    bool EquippedIsTwoHanded => source.EquippedIn(QelSkinWear.MainHand) is { } weapon
        && (weapon.equipSlot.ToUpperInvariant() is "TWO HAND" or "BOW" || QelSkinWear.IsTwoHanded(weapon.subType));

    string? FirstFreeSkinSocket(InvEquipGroup group) => Array.Find(group.slots, slot => source.EquippedIn(slot) is null);

    /// <summary>The skin in the selected socket, else the first in the gallery.</summary>
    InvItem? FocusedSkin(InvEquipGroup group) => group.slots.Contains(face.Selected.equipSlot)
        ? source.EquippedIn(face.Selected.equipSlot!)
        : group.slots.Select(source.EquippedIn).FirstOrDefault(skin => skin is not null);

    /// <summary>Skins go by the weapons in the player's hands.</summary>
    public void PushHandsToSkins()
    {
        var (main, off) = (source.EquippedIn(QelSkinWear.MainHand), source.EquippedIn(QelSkinWear.OffHand));
        var hands = (main?.subType, off?.subType, main?.templateId, off?.templateId);
        // Both subtype and template are compared, so swapping one sword for another still
        // restyles, while an unchanged pair costs nothing.
        if (hands == lastHands) return;
        lastHands = hands;
        QelSkinWear.Restyle();
    }

    public void Paint()
    {
        var group = SkinGroup;
        parts.Mark("iv_skinbar", "skinbar--on", group is not null);
        parts["iv_herostats"].Displayed = group is null;
        if (group is null)
        {
            figure.ClearSkinStage();
            return;
        }
        var loose = SelectedLooseSkin;
        var chosen = FocusedSkin(group);
        var twoHanded = EquippedIsTwoHanded;
        var isWorn = chosen is not null && QelSkinWear.IsWorn(chosen.templateId);
        figure.ShowSkinOnStage(loose ?? chosen);
        // A loose skin can be tried at any time; one from the gallery only while it is not worn
        // yet.
        parts["iv_skin_wear"].Enabled = loose is not null || (chosen is not null && !isWorn);
        parts["iv_skin_bare"].Enabled = isWorn;
        var bothHands = twoHanded && (loose ?? chosen) is not null ? "  ·  two-handed, both hands" : "";
        parts.Get<Label>("iv_skin_note").Plain = QelLocalize.T(SkinLine(group, loose, chosen) + bothHands);

        // Both hands are offered only for a dagger skin without a two-handed weapon. The
        // single-hand buttons vanish with a two-handed one, where there is nothing to choose.
        var offersBoth = !twoHanded && (IsDaggerSkin(chosen) || IsDaggerSkin(loose));
        parts["iv_skin_both"].Displayed = offersBoth;
        parts["iv_skin_main"].Displayed = parts["iv_skin_off"].Displayed = !twoHanded;
        parts.Get<Button>("iv_skin_off").Text = QelLocalize.T("Off", "Hand");
        // A scope of both hands falls back to the main hand once it is no longer offered, so the
        // marked button is always one on display.
        SetHandScope(handScope == BothHands && !offersBoth ? MainHand : handScope);
    }

    string SkinLine(InvEquipGroup group, InvItem? loose, InvItem? chosen)
    {
        if (loose is not null) return $"Ready to put {loose.name} in the gallery";
        if (chosen is not null) return chosen.name + StateOf(chosen);
        return group.slots.Count(slot => source.EquippedIn(slot) is not null) switch
        {
            0 => "The gallery is empty. Tap a skin in your bag, then EQUIP SKIN.",
            1 => "1 skin in the gallery - tap one to wear it",
            var skins => $"{skins} skins in the gallery - tap one to wear it",
        };
    }

    /// <summary>
    /// The checks run from choice to effect: whether the skin is picked, whether a held weapon is
    /// of its type, and whether that weapon takes skins. Each text assumes the earlier checks
    /// passed.
    /// </summary>
    string StateOf(InvItem skin)
    {
        if (!QelSkinWear.IsWorn(skin.templateId)) return " - in the gallery, not worn";
        if (!DressesHeld(skin)) return $" - chosen, but you are not holding a {TypeOf(skin)}";
        return QelSkinWear.HoldingSkinnable() ? " - worn" : " - chosen, but that weapon does not take skins";
    }

    bool DressesHeld(InvItem item)
    {
        return SkinOf(item) is { } skin && (Fits(QelSkinWear.MainHand) || Fits(QelSkinWear.OffHand));

        // An empty hand gives a null subtype, which equals no weapon type. Case is ignored.
        bool Fits(string hand) => skin.weaponType.Equals(source.EquippedIn(hand)?.subType, StringComparison.OrdinalIgnoreCase);
    }

    void SetHandScope(int scope)
    {
        handScope = scope;
        parts.Mark("iv_skin_both", "skinbar__h--on", scope == BothHands);
        parts.Mark("iv_skin_main", "skinbar__h--on", scope == MainHand);
        parts.Mark("iv_skin_off", "skinbar__h--on", scope == OffHand);
    }

    void WearFocusedSkin()
    {
        if (SkinGroup is not { } group) return;
        if (SelectedLooseSkin is { } loose)
        {
            // With every socket full there is no free one and nothing is sent. Otherwise the item
            // goes to the gallery only; wearing it takes another press.
            if (FirstFreeSkinSocket(group) is { } socket) desk.Report(source.Equip(face.Selected, socket), "EQUIP", loose);
        }
        else if (FocusedSkin(group) is { } chosen)
        {
            WearSkin(chosen);
            QelUIAudio.Equip(chosen.itemType, chosen.equipSlot);
        }
    }

    void BareFocusedSkin()
    {
        if (SkinGroup is not { } group || FocusedSkin(group) is not { } chosen) return;
        BareSkin(chosen);
        QelUIAudio.Unequip();
    }

    public void WearSkin(InvItem skin)
    {
        // A two-handed weapon overrides the scope: Paint may have set it to MainHand (1), yet
        // BothHands (0) is passed.
        QelSkinWear.Pick(skin.templateId, EquippedIsTwoHanded ? BothHands : handScope);
        desk.PaintSoon();
    }

    public void BareSkin(InvItem skin)
    {
        QelSkinWear.Drop(skin.templateId);
        desk.PaintSoon();
    }
}
