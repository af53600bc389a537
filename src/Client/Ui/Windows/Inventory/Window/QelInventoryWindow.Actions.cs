/*
 * Builds the buttons of an item's card from where the item lies and what it is. ActionsFor takes
 * the worn or the carried set by the place's equip slot, then adds the link and the discard
 * button. The labels are settled while the card is built, but the work waits in closures that run
 * on the click. Most of them send a request through the source and hand its InvResult to Report,
 * which sounds it and words a refusal.
 */
using CardAction = Qel.QelTooltip.CardAction;
using QuickSlot = Qel.QelConsumableSlots.Kind;

namespace Qel;

// The buttons on an item's card.
public sealed partial class QelInventoryWindow
{
    /// <summary>
    /// Ammo and bags count as usable too, but MainAction tests for them before it asks this list.
    /// </summary>
    static readonly string[] usableTypes = ["Consumable", "Mount", "Mounts", "Ammo", "Bag"];
    static readonly QuickSlot[] quickSlots = [QuickSlot.Hp, QuickSlot.Tp, QuickSlot.Orb];

    static bool IsBag(InvItem item) => ItemProjection.IsOfType(item.itemType, "Bag");
    static bool IsUsable(InvItem item) => Array.Exists(usableTypes, type => ItemProjection.IsOfType(item.itemType, type));

    /// <summary>
    /// An empty place has no buttons. Spreading the iterators into the list runs them to their end
    /// here, so their conditions are read once for each card.
    /// </summary>
    List<CardAction> ActionsFor(InvSlotRef place)
    {
        if (place.item is not { } item) return [];
        List<CardAction> actions = [.. place.equipSlot is { } slot ? WornActions(slot, item) : CarriedActions(place, item)];
        if (QelChatDock.Ready && source.TryGetSelvaneItem(place, out var linked))
            actions.Add(new("LINK", () => QelChatDock.InsertItemLink(linked)));
        if (place.IsBagCell) actions.Add(new(DiscardVerb, () => ConfirmDelete(place, item)) { danger = true });
        return actions;
    }

    /// <summary>
    /// Ammunition gets UNLOAD and nothing else. A skin slot gets WEAR or TAKE OFF and then UNEQUIP;
    /// any other slot gets UNEQUIP alone.
    /// </summary>
    IEnumerable<CardAction> WornActions(string slot, InvItem item)
    {
        if (slot == SelvaneInventorySource.AmmoSlot)
        {
            yield return new("UNLOAD", () => AmmoVerb(item, load: false), primary: true);
            yield break;
        }
        if (SkinFacts.IsSkinSlot(slot))
        {
            yield return QelSkinWear.IsWorn(item.templateId)
                ? new("TAKE OFF", () => BareSkin(item), primary: true)
                : new("WEAR", () => WearSkin(item), primary: true);
        }
        // The request names only the slot, in which another item may lie by then.
        var unequip = Request("UNEQUIP", item, () => source.EquippedIn(slot)?.id == item.id ? source.Unequip(slot) : InvResult.InvalidSource);
        // Request makes its button primary, but in a skin slot WEAR or TAKE OFF already is.
        unequip.primary = !SkinFacts.IsSkinSlot(slot);
        yield return unequip;
    }

    /// <summary>
    /// The buttons stand in the order of the yields. Beside a merchant SELL 1 is the primary one,
    /// and the main action and USE PASS step back for it.
    /// </summary>
    IEnumerable<CardAction> CarriedActions(InvSlotRef place, InvItem item)
    {
        if (IsSelling)
        {
            yield return new(item.IsSellable ? "SELL 1" : "NOT FOR SALE", () => Report(source.Sell(place, 1), "SELL", item),
                primary: true, enabled: item.IsSellable);
        }
        if (MainAction(place, item) is { } main)
        {
            // Set for both cases, because Request makes its button primary and the LOAD and SWITCH
            // buttons are made without it.
            main.primary = !IsSelling;
            yield return main;
        }
        if (!IsSelling && IsUsable(item))
            foreach (var kind in quickSlots.Where(kind => QelConsumableSlots.Fits(kind, item.definedName))) yield return QuickSlotAction(kind, item);
        if (QelPatronState.IsPass(item.templateId)) yield return new("USE PASS", () => UsePass(item), primary: !IsSelling);
        if (QelVendState.RefundableTemplates.Contains(item.templateId)) yield return new("REDEEM", () => AskRedeem(item));
        if (item.count >= 2) yield return new("SPLIT", () => AskSplit(place, item));
    }

    /// <summary>
    /// The first match wins, and null means no main button. Ammunition and bags must come before
    /// the last line, or they would be offered as USE.
    /// </summary>
    CardAction? MainAction(InvSlotRef place, InvItem item)
    {
        if (SelvaneInventorySource.IsAmmo(item))
        {
            // Compared by template, so each stack of the loaded kind reads UNLOAD.
            var isLoaded = source.LoadedAmmoTemplate == item.templateId;
            return new(isLoaded ? "UNLOAD" : "LOAD", () => AmmoVerb(item, load: !isLoaded));
        }
        if (IsBag(item)) return Request("EQUIP BAG", item, () => source.EquipBag(place));
        if (item.IsEquippable) return Request("EQUIP", item, () => source.Equip(place, null));
        // Both labels send the same Use. It is reported as USE, the verb for which PlayCue has a
        // sound.
        if (QelTimedOrbs.IsTimed(item.templateId))
            return new(QelTimedOrbs.IsOn(item.templateId) ? "SWITCH OFF" : "SWITCH ON", () => Report(source.Use(place), "USE", item));
        return IsUsable(item) ? Request("USE", item, () => source.Use(place)) : null;
    }

    /// <summary>
    /// The slot keeps a template and not a stack. Nothing is sent to the source here, so the button
    /// notes and sounds its own outcome instead of going through Report.
    /// </summary>
    CardAction QuickSlotAction(QuickSlot kind, InvItem item)
    {
        var slot = QelConsumableSlots.Label(kind);
        var isHere = QelConsumableSlots.Get(kind) == item.templateId;
        return new(isHere ? $"CLEAR {slot} SLOT" : $"{slot} SLOT", () =>
        {
            if (isHere) QelConsumableSlots.Clear(kind);
            else QelConsumableSlots.Set(kind, item.templateId);
            Note(isHere ? $"{slot} SLOT CLEARED" : $"{item.name.ToUpperInvariant()}  ·  NOW IN THE {slot} SLOT");
            QelUIAudio.Tick();
        });
    }

    /// <summary>A button that reads as the verb under which its outcome is reported.</summary>
    CardAction Request(string verb, InvItem item, Func<InvResult> send) => new(verb, () => Report(send(), verb, item), primary: true);
}
