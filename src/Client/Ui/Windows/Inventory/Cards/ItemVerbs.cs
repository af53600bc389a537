/*
 * Chooses the buttons of an item's card by where the item lies and what it is, and carries out a
 * double click without a card. ActionsFor gathers the worn or carried actions first, then the
 * link, then the discard button. Labels and the primary flag are settled while the list is built;
 * the work runs only on the press, through the source, the questions, the skins or the ammo
 * loader. Follow must be called when the bags change, or the loader does not learn that its arrows
 * are in.
 */
using CardAction = Qel.QelTooltip.CardAction;
using QuickSlot = Qel.QelConsumableSlots.Kind;

namespace Qel;

/// <summary>The buttons on an item's card, and what a double click does with it.</summary>
sealed class ItemVerbs(ILiveInventorySource source, InventoryFace face, InventoryDesk desk, SkinBar skins)
{
    static readonly string[] usableTypes = ["Consumable", "Mount", "Mounts", "Ammo", "Bag"];
    static readonly QuickSlot[] quickSlots = [QuickSlot.Hp, QuickSlot.Tp, QuickSlot.Orb];

    readonly ItemQuestions questions = new(source, desk);
    readonly AmmoLoader ammo = new(source, desk);

    static bool IsBag(InvItem item) => ItemProjection.IsOfType(item.itemType, "Bag");
    static bool IsUsable(InvItem item) => Array.Exists(usableTypes, type => ItemProjection.IsOfType(item.itemType, type));

    public List<CardAction> ActionsFor(InvSlotRef place)
    {
        if (place.item is not { } item) return [];
        // The spread runs the chosen iterator to its end at once, so what it reads, such as
        // whether the player is selling, is the state at this moment and not at the press.
        List<CardAction> actions = [.. place.equipSlot is { } slot ? WornActions(slot, item) : CarriedActions(place, item)];
        if (QelChatDock.Ready && source.TryGetSelvaneItem(place, out var linked))
            actions.Add(new("LINK", () => QelChatDock.InsertItemLink(linked)));
        if (place.IsBagCell) actions.Add(new(questions.DiscardVerb, () => questions.ConfirmDelete(place, item)) { danger = true });
        return actions;
    }

    IEnumerable<CardAction> WornActions(string slot, InvItem item)
    {
        // Ammunition gets UNLOAD alone; the break keeps the general UNEQUIP below from being
        // offered too.
        if (slot == SelvaneInventorySource.AmmoSlot)
        {
            yield return new("UNLOAD", () => ammo.AmmoVerb(item, load: false), primary: true);
            yield break;
        }
        if (SkinFacts.IsSkinSlot(slot))
        {
            yield return QelSkinWear.IsWorn(item.templateId)
                ? new("TAKE OFF", () => skins.BareSkin(item), primary: true)
                : new("WEAR", () => skins.WearSkin(item), primary: true);
        }
        // The request names only the slot, in which another item may lie by then.
        var unequip = Request("UNEQUIP", item, () => source.EquippedIn(slot)?.id == item.id ? source.Unequip(slot) : InvResult.InvalidSource);
        // Request makes its button primary, but in a skin slot WEAR or TAKE OFF already is, so
        // this one steps back.
        unequip.primary = !SkinFacts.IsSkinSlot(slot);
        yield return unequip;
    }

    IEnumerable<CardAction> CarriedActions(InvSlotRef place, InvItem item)
    {
        if (face.IsSelling)
        {
            yield return new(item.IsSellable ? "SELL 1" : "NOT FOR SALE", () => desk.Report(source.Sell(place, 1), "SELL", item),
                primary: true, enabled: item.IsSellable);
        }
        if (MainAction(place, item) is { } main)
        {
            // Overwrites what MainAction set: LOAD and the orb switch come without the flag, the
            // buttons from Request with it. While selling, SELL 1 is the primary one instead.
            main.primary = !face.IsSelling;
            yield return main;
        }
        if (!face.IsSelling && IsUsable(item))
            foreach (var kind in quickSlots.Where(kind => QelConsumableSlots.Fits(kind, item.definedName))) yield return QuickSlotAction(kind, item);
        if (QelPatronState.IsPass(item.templateId)) yield return new("USE PASS", () => questions.UsePass(item), primary: !face.IsSelling);
        if (QelVendState.RefundableTemplates.Contains(item.templateId)) yield return new("REDEEM", () => questions.AskRedeem(item));
        if (item.count >= 2) yield return new("SPLIT", () => questions.AskSplit(place, item));
    }

    /// <summary>
    /// The order matters. Ammo and Bag are among the usable types as well, so they must be caught
    /// before the last line, or they would get a plain USE. Null means that the item has no main
    /// action.
    /// </summary>
    CardAction? MainAction(InvSlotRef place, InvItem item)
    {
        if (SelvaneInventorySource.IsAmmo(item))
        {
            var isLoaded = source.LoadedAmmoTemplate == item.templateId;
            return new(isLoaded ? "UNLOAD" : "LOAD", () => ammo.AmmoVerb(item, load: !isLoaded));
        }
        if (IsBag(item)) return Request("EQUIP BAG", item, () => source.EquipBag(place));
        if (item.IsEquippable) return Request("EQUIP", item, () => source.Equip(place, null));
        if (QelTimedOrbs.IsTimed(item.templateId))
            return new(QelTimedOrbs.IsOn(item.templateId) ? "SWITCH OFF" : "SWITCH ON", () => desk.Report(source.Use(place), "USE", item));
        return IsUsable(item) ? Request("USE", item, () => source.Use(place)) : null;
    }

    CardAction QuickSlotAction(QuickSlot kind, InvItem item)
    {
        var slot = QelConsumableSlots.Label(kind);
        // Settled when the button is made, so a press does what its label says: an item already in
        // the slot is cleared from it, another one is put there.
        var isHere = QelConsumableSlots.Get(kind) == item.templateId;
        return new(isHere ? $"CLEAR {slot} SLOT" : $"{slot} SLOT", () =>
        {
            if (isHere) QelConsumableSlots.Clear(kind);
            else QelConsumableSlots.Set(kind, item.templateId);
            desk.Note(isHere ? $"{slot} SLOT CLEARED" : $"{item.name.ToUpperInvariant()}  ·  NOW IN THE {slot} SLOT");
            QelUIAudio.Tick();
        });
    }

    /// <summary>A button that reads as the verb under which its outcome is reported.</summary>
    CardAction Request(string verb, InvItem item, Func<InvResult> send) => new(verb, () => desk.Report(send(), verb, item), primary: true);

    /// <summary>The bags have changed.</summary>
    public void Follow() => ammo.Follow();

    /// <summary>
    /// Ammunition and passes in a bag cell are caught first, because they need the loader's wait or
    /// a question; the rest goes straight to Use. A double click on loaded arrows only refuses and
    /// does not unload them.
    /// </summary>
    public void QuickUse(InvSlotRef place, InvItem item)
    {
        if (place.IsBagCell && SelvaneInventorySource.IsAmmo(item))
        {
            if (source.LoadedAmmoTemplate == item.templateId) desk.Refuse("Already loaded. Tap the Ammo socket to unload.");
            else ammo.AmmoVerb(item, load: true);
        }
        else if (place.IsBagCell && QelPatronState.IsPass(item.templateId))
        {
            questions.UsePass(item);
        }
        else if (source.Use(place) is not InvResult.Sent and var refusal)
        {
            // Only this refusal is put into words; the others give just the error sound, and each
            // is logged.
            if (refusal == InvResult.NotEquippable) desk.Refuse("A called beast wears this, not you.");
            else QelUIAudio.Error();
            Log.Warning($"[Qel Inventory] use refused: {refusal}");
        }
        else
        {
            InventoryDesk.PlayCue(item.IsEquippable ? "EQUIP" : "USE", item);
        }
    }
}
