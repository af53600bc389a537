/*
 * Fills, empties and paints the attachment wells of the draft. Attach and Detach both go through
 * Rearrange, which writes the draft and asks for a repaint; PaintWells then makes the rows anew
 * from the draft. Writes go to Mailing, or to ProbeDraft when there is no Mailing. BuildWells must
 * run before PaintWells.
 */
using Selvane;

namespace Qel;

// The wells of the letter that is being written. Each holds a whole stack, known by its id.
public sealed partial class QelMailWindow
{
    const int BaseSlots = 5, UsualSlots = 10;
    const string TakeOut = "TAKE OUT OF THE LETTER";

    sealed record DraftWell(int Slot, SelvaneInventoryItem? Item, bool IsOpen);

    /// <summary>Whether the player holds patronage, for when the server has named no tier.</summary>
    public static Func<bool>? IsVip { get; set; }

    KeyedList<int, DraftWell> wells = null!;

    static int WireSlots => Draft?.items.Count ?? Mailing.Instance?.itemLimit ?? UsualSlots;
    static int Attached => Draft is { } draft ? ItemsLeft(draft) : 0;

    /// <summary>The first open well that is empty; -1 for none.</summary>
    static int FreeSlot => Draft?.items.FindIndex(static place => !place.IsFilled) is { } slot && slot < OpenSlots(WireSlots) ? slot : -1;

    /// <summary>How many of a letter's places the player may fill.</summary>
    public static int OpenSlots(int wireSlots)
    {
        // A named tier decides before IsVip is asked. It gives at least 5 wells unless the letter
        // itself has fewer: of 10 places, a tier worth 3 opens 5, one worth 8 opens 8 and one
        // worth 12 opens 10.
        if (QelPatronState.HeldTier is > 0 and var tier) return Math.Min(Math.Max(QelPatronState.MailSlotsFor(tier), BaseSlots), wireSlots);
        return IsVip?.Invoke() is true ? wireSlots : Math.Min(wireSlots, BaseSlots);
    }

    /// <summary>
    /// An item without an id matches only as the same record; comparing missing ids would match the
    /// first empty well. Gives -1 when it is not attached or there is no draft.
    /// </summary>
    static int SlotOf(SelvaneInventoryItem item) =>
        Draft?.items.FindIndex(place => place.item == item || item.itemId is not null && place.item?.itemId == item.itemId) ?? -1;

    static bool IsAttached(SelvaneInventoryItem item) => SlotOf(item) >= 0;

    /// <summary>Each update of the bags makes new records, and a card may have been open since before it.</summary>
    static SelvaneInventoryItem? Present(SelvaneInventoryItem item) => Inventory.Instance is { } bags ? bags.GetInventoryItem(item.itemId) : item;

    static void SetDraftItem(int slot, SelvaneInventoryItem? item)
    {
        if (Mailing.Instance is { } mailing) mailing.SetMailItem(slot, item);
        else ProbeDraft?.items.ElementAtOrDefault(slot)?.item = item;
    }

    /// <summary>
    /// Swaps each attached record for its current one, say a stack of 20 that is now 15, and
    /// empties the well when the stack has left the bags. It bypasses Rearrange, so an earlier send
    /// verdict stays.
    /// </summary>
    static void FollowTheBags()
    {
        foreach (var (slot, place) in (Draft?.items ?? []).Index())
            if (place.item is { } attached && Present(attached) is var now && now != attached) SetDraftItem(slot, now);
    }

    void Attach(SelvaneInventoryItem wanted)
    {
        // Nothing happens for a stack that is gone or already in a well, so the same stack is not
        // attached twice.
        if (Present(wanted) is not { } item || IsAttached(item)) return;
        if (FreeSlot is >= 0 and var slot) Rearrange(slot, item);
        else Say("Every open well is full.");
    }

    void Detach(SelvaneInventoryItem item) => Rearrange(SlotOf(item), null);

    void Rearrange(int slot, SelvaneInventoryItem? item)
    {
        SetDraftItem(slot, item);
        sendVerdict = null;
        PaintSoon();
    }

    void BuildWells() => wells = new(parts["ml_cf_slots"], "mail/draft-well", static well => well.Slot, BindWell)
    {
        SelectedClass = null,
        Clicked = (well, _) => TapDraftWell(well),
    };

    void PaintWells()
    {
        var all = WireSlots;
        var open = OpenSlots(WireSlots);
        // Locked wells get a row too, and without a draft all are empty.
        wells.Show(Enumerable.Range(0, all).Select(slot => new DraftWell(slot, Draft?.items[slot].item, slot < open)));
        parts.Write("ml_cf_attcap", $"ATTACHMENTS   ·   {Attached} / {open}");
        parts.Write("ml_cf_atthint",
            (Attached > 0 ? "tap one to see it or take it out   ·   " : "")
            + (open < all ? $"VIP opens {all - open} more" : "every well is open to you"));
    }

    static void BindWell(Element element, DraftWell state)
    {
        var well = (MailWell)element;
        // A well beyond the open ones that still holds an item is not drawn as locked, and a tap
        // on it still offers to take the item out.
        var isLocked = state is { Item: null, IsOpen: false };
        well.Classes.Set("cs--locked", isLocked);
        well.Classes.Set("k-well--off", isLocked);
        well.Classes.Set("k-well--on", state.Item is not null);
        if (state.Item is { } item) well.Show(item, () => Ico(item), item.count > 1 ? $"×{item.count}" : "");
        else well.ShowNothing();
    }

    void TapDraftWell(DraftWell well)
    {
        if (well.Item is { } item)
        {
            TapWell(wells.RowOf(well.Slot)!, item, [QelTooltip.CardVerb(TakeOut, () => Detach(item))]);
            return;
        }
        if (!well.IsOpen) QelUIAudio.Tick();
        Say(well.IsOpen ? "Tap anything in your bag to put it here." : "Wells 6 to 10 open with VIP - five more things in every letter.");
    }
}
