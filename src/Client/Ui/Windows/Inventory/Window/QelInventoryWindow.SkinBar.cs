/*
 * Drives the bar for putting weapon skins into the gallery sockets, wearing them and taking them
 * off. PaintSkinBar works out the skin in question, either a loose one selected in the bag or the
 * focused one in the gallery, and from it sets the buttons, the note, the hand choice and the
 * model on the stage. The wear button does two jobs: it sockets a loose skin, or wears one that is
 * in the gallery already. What is worn is kept by QelSkinWear; here only the hand choice, the
 * staged skin and the last seen weapons are remembered.
 */
using Selvane;
using static Qel.SkinFacts;

namespace Qel;

// Wearing weapon skins from their sockets: the bar below them, which stands in where a layout has no wardrobe.
public sealed partial class QelInventoryWindow
{
    /// <summary>
    /// These values are handed to QelSkinWear.Pick as they are.
    /// </summary>
    const int BothHands = 0, MainHand = 1, OffHand = 2;

    int handScope = BothHands;

    /// <summary>The template of the skin that stands on the stage in the character's place; 0 for none.</summary>
    int skinOnStage;

    (string?, string?, int?, int?)? lastHands;

    InvEquipGroup? SkinGroup => OpenGroup is { name: WardrobePage.SkinGroupName } skins ? skins : null;
    InvItem? SelectedLooseSkin => selected is { IsBagCell: true, item: { } item } && IsSkinSlot(item.equipSlot) ? item : null;

    /// <summary>
    /// Looks at the main hand only. Either the weapon's slot name or its subtype can make it
    /// two-handed.
    /// </summary>
    bool EquippedIsTwoHanded => source.EquippedIn(QelSkinWear.MainHand) is { } weapon
        && (weapon.equipSlot.ToUpperInvariant() is "TWO HAND" or "BOW" || QelSkinWear.IsTwoHanded(weapon.subType));

    string? FirstFreeSkinSocket(InvEquipGroup group) => Array.Find(group.slots, slot => source.EquippedIn(slot) is null);

    /// <summary>The skin in the selected socket, else the first in the gallery.</summary>
    InvItem? FocusedSkin(InvEquipGroup group) => group.slots.Contains(selected.equipSlot)
        ? source.EquippedIn(selected.equipSlot!)
        : group.slots.Select(source.EquippedIn).FirstOrDefault(skin => skin is not null);

    void BuildSkinBar(Wiring wiring)
    {
        wiring.Click(Need("iv_skin_wear"), WearFocusedSkin);
        wiring.Click(Need("iv_skin_bare"), BareFocusedSkin);
        wiring.Tap(Need("iv_skin_both"), () => SetHandScope(BothHands));
        wiring.Tap(Need("iv_skin_main"), () => SetHandScope(MainHand));
        wiring.Tap(Need("iv_skin_off"), () => SetHandScope(OffHand));
    }

    /// <summary>
    /// Compares subtype and template of both hands with the last push, so that repeated calls
    /// restyle only after a weapon has changed.
    /// </summary>
    void PushHandsToSkins()
    {
        var (main, off) = (source.EquippedIn(QelSkinWear.MainHand), source.EquippedIn(QelSkinWear.OffHand));
        var hands = (main?.subType, off?.subType, main?.templateId, off?.templateId);
        if (hands == lastHands) return;
        lastHands = hands;
        QelSkinWear.Restyle();
    }

    /// <param name="group">Null on any page but that of the skins.</param>
    void PaintSkinBar(InvEquipGroup? group)
    {
        Need("iv_skinbar").Classes.Set("skinbar--on", group is not null);
        Need("iv_herostats").Displayed = group is null;
        if (group is null)
        {
            ClearSkinStage();
            return;
        }
        var loose = SelectedLooseSkin;
        var chosen = FocusedSkin(group);
        var twoHanded = EquippedIsTwoHanded;
        var isWorn = chosen is not null && QelSkinWear.IsWorn(chosen.templateId);
        // A loose skin goes before the gallery's, here and in the note, just as the wear button
        // acts on it first.
        ShowSkinOnStage(loose ?? chosen);
        Need("iv_skin_wear").Enabled = loose is not null || (chosen is not null && !isWorn);
        Need("iv_skin_bare").Enabled = isWorn;
        var bothHands = twoHanded && (loose ?? chosen) is not null ? "  ·  two-handed, both hands" : "";
        Need<Label>("iv_skin_note").Plain = SkinLine(group, loose, chosen) + bothHands;

        // Both hands are offered only for a dagger skin without a two-handed weapon. For a
        // two-handed one the hand buttons are hidden, and WearSkin sets the scope itself.
        var offersBoth = !twoHanded && (IsDaggerSkin(chosen) || IsDaggerSkin(loose));
        Need("iv_skin_both").Displayed = offersBoth;
        Need("iv_skin_main").Displayed = Need("iv_skin_off").Displayed = !twoHanded;
        // With scope 0 and a sword skin, offersBoth is false and the scope becomes 1. It stays 1
        // when a dagger skin is chosen next, until the player taps another hand.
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
    /// The order matters: not worn comes first, then no fitting weapon in either hand, and last a
    /// weapon that fits but takes no skins.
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
        Need("iv_skin_both").Classes.Set("skinbar__h--on", scope == BothHands);
        Need("iv_skin_main").Classes.Set("skinbar__h--on", scope == MainHand);
        Need("iv_skin_off").Classes.Set("skinbar__h--on", scope == OffHand);
    }

    void WearFocusedSkin()
    {
        if (SkinGroup is not { } group) return;
        if (SelectedLooseSkin is { } loose)
        {
            // Fills the first free socket and does not wear the skin yet. With a full gallery
            // nothing is sent.
            if (FirstFreeSkinSocket(group) is { } socket) Report(source.Equip(selected, socket), "EQUIP", loose);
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

    void WearSkin(InvItem skin)
    {
        // A two-handed weapon overrides the chosen hand, which may well be MainHand after
        // painting.
        QelSkinWear.Pick(skin.templateId, EquippedIsTwoHanded ? BothHands : handScope);
        PaintSoon();
    }

    void BareSkin(InvItem skin)
    {
        QelSkinWear.Drop(skin.templateId);
        PaintSoon();
    }

    /// <summary>
    /// The focus is set on each call, but the model is changed only for another template. Without a
    /// prop stage, a skin or a model, the stage goes back to its usual subject.
    /// </summary>
    void ShowSkinOnStage(InvItem? item)
    {
        if (stage is not IPropStage props || SkinOf(item) is not { } skin || ModelFor(skin.displayPath) is not { } model)
        {
            ClearSkinStage();
            return;
        }
        stage.Focus(InvStageSubject.Prop);
        if (skinOnStage == skin.templateId) return;
        skinOnStage = skin.templateId;
        props.ShowProp(model, null);
    }

    static Template? ModelFor(string displayPath) => Inventory.LoadEquipmentDisplay(displayPath)?.Find(display => display.model is not null)?.model;

    void ClearSkinStage()
    {
        // At 0 no skin is on the stage, so repeated paints of other pages leave its focus alone.
        if (skinOnStage == 0) return;
        skinOnStage = 0;
        stage?.Focus(StageSubject);
    }
}
