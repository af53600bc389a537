/*
 * Manages the wells of the letter being written, whose contents live in the draft's slots and not
 * here. Attach and Detach both go through Rearrange, which writes the slot, raises Changed and
 * asks for a repaint. Sending part of a stack takes two steps: SplitThenAttach requests the split
 * and remembers it in pendingSplit, and FinishSplit attaches the new stack when a bag update
 * brings it. GiveUp ends the wait if none comes in time. The same bag updates also refresh the
 * item records that the slots hold.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>
/// The enclosures of the letter that is being written. Each of its wells holds a whole stack, known by its id; a part of one is first split
/// off in the bags.
/// </summary>
sealed class Enclosures
{
    /// <summary>
    /// The number of wells to draw when neither a draft nor the mailing can tell it.
    /// </summary>
    const int UsualSlots = 10;
    /// <summary>
    /// Seconds that a split stack has to show up in the bags.
    /// </summary>
    const float SplitWindow = 6;

    sealed record DraftWell(int Slot, SelvaneInventoryItem? Item, bool IsOpen);

    /// <param name="Before">The ids of all stacks at the request: the new one is none of them.</param>
    sealed record PendingSplit(int TemplateId, int Amount, HashSet<long> Before);

    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly KeyedList<int, DraftWell> wells;
    /// <summary>
    /// Null while no split is awaited. Its identity also tells a timer whether its own split is
    /// still the current one.
    /// </summary>
    PendingSplit? pendingSplit;

    public Enclosures(Wiring wiring, Element pane, MailDesk desk)
    {
        parts = new(pane);
        this.desk = desk;
        wells = new(parts["ml_cf_slots"], "mail/draft-well", static well => well.Slot, BindWell)
        {
            SelectedClass = null,
            Clicked = (well, _) => TapDraftWell(well),
        };
        // The order matters: a stack that has left the bags frees its well first, and the split
        // stack can then take that well.
        wiring.Event(EVENTS.INVENTORY_UPDATE, () =>
        {
            FollowTheBags();
            FinishSplit();
        });
    }

    /// <summary>Something was put in or taken out.</summary>
    public event Action? Changed;

    /// <summary>A part of a stack is on its way into the letter.</summary>
    public bool IsSplitting => pendingSplit is not null;

    public static IEnumerable<SelvaneInventoryItem> Carried =>
        Inventory.Instance?.bags.Values.SelectMany(static bag => bag.items.Values) ?? QelMailWindow.ProbeBag ?? [];

    public static long IdOf(SelvaneInventoryItem item) => item.itemId?.ToLong() ?? 0;

    public static int WireSlots => Draft?.items.Count ?? Mailing.Instance?.itemLimit ?? UsualSlots;
    public static int Attached => Draft is { } draft ? ItemsLeft(draft) : 0;

    /// <summary>The first open well that is empty; -1 for none.</summary>
    public static int FreeSlot =>
        Draft?.items.FindIndex(static place => !place.IsFilled) is { } slot && slot < QelMailWindow.OpenSlots(WireSlots) ? slot : -1;

    /// <summary>
    /// Compares ids as well as records, since a bag update replaces the records. An item without an
    /// id matches by its record alone. The answer is -1 when it is in no slot or there is no draft.
    /// </summary>
    static int SlotOf(SelvaneInventoryItem item) =>
        Draft?.items.FindIndex(place => place.item == item || item.itemId is not null && place.item?.itemId == item.itemId) ?? -1;

    public static bool IsAttached(SelvaneInventoryItem item) => SlotOf(item) >= 0;

    /// <summary>Each update of the bags makes new records, and a card may have been open since before it.</summary>
    static SelvaneInventoryItem? Present(SelvaneInventoryItem item) => Inventory.Instance is { } bags ? bags.GetInventoryItem(item.itemId) : item;

    static void SetDraftItem(int slot, SelvaneInventoryItem? item)
    {
        if (Mailing.Instance is { } mailing) mailing.SetMailItem(slot, item);
        else QelMailWindow.ProbeDraft?.items.ElementAtOrDefault(slot)?.item = item;
    }

    static void FollowTheBags()
    {
        // The "is var now" test is always true and just names the result. A stack that is no
        // longer in the bags comes back as null, which empties its slot.
        foreach (var (slot, place) in (Draft?.items ?? []).Index())
            if (place.item is { } attached && Present(attached) is var now && now != attached) SetDraftItem(slot, now);
    }

    public void Clear()
    {
        for (var slot = 0; slot < Draft?.items.Count; slot++) SetDraftItem(slot, null);
        // Forgetting the split keeps a stack that arrives late from landing in the next letter.
        // Its timer then finds nothing to do.
        pendingSplit = null;
    }

    public void Attach(SelvaneInventoryItem wanted)
    {
        // Works on the present record, not the one handed in, which may be old. A stack that is
        // gone or already in the letter is passed over without a word.
        if (Present(wanted) is not { } item || IsAttached(item)) return;
        if (FreeSlot is >= 0 and var slot) Rearrange(slot, item);
        else desk.Say("Every open well is full.");
    }

    void Detach(SelvaneInventoryItem item) => Rearrange(SlotOf(item), null);

    void Rearrange(int slot, SelvaneInventoryItem? item)
    {
        SetDraftItem(slot, item);
        Changed?.Invoke();
        desk.PaintSoon();
    }

    /// <summary>For the card of something that is in the letter.</summary>
    public QelTooltip.CardAction TakeOut(SelvaneInventoryItem item) => QelTooltip.CardVerb("TAKE OUT OF THE LETTER", () => Detach(item));

    public void Paint()
    {
        var all = WireSlots;
        var open = QelMailWindow.OpenSlots(WireSlots);
        // Draws the closed wells too. With 10 wells of which 5 are open, slots 0 to 4 are open and
        // the hint offers 5 more.
        wells.Show(Enumerable.Range(0, all).Select(slot => new DraftWell(slot, Draft?.items[slot].item, slot < open)));
        parts.Set("ml_cf_attcap", $"ATTACHMENTS   ·   {Attached} / {open}");
        parts.Set("ml_cf_atthint",
            (Attached > 0 ? "tap one to see it or take it out   ·   " : "")
            + (open < all ? $"VIP opens {all - open} more" : "every well is open to you"));
    }

    static void BindWell(Element element, DraftWell state)
    {
        var well = (MailWell)element;
        // A closed well that holds something is not drawn as locked, and TapDraftWell still offers
        // to take its item out.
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
            desk.TapWell(wells.RowOf(well.Slot)!, item, [TakeOut(item)]);
            return;
        }
        if (!well.IsOpen) QelUIAudio.Tick();
        desk.Say(well.IsOpen ? "Tap anything in your bag to put it here." : "Wells 6 to 10 open with VIP - five more things in every letter.");
    }

    public void AskAttachAmount(SelvaneInventoryItem item)
    {
        // At least 1, so that the range from min to max is never empty.
        var inBag = Math.Max(1, item.count);
        var spec = new QelOverlay.AmountSpec
        {
            title = "HOW MANY IN THE LETTER?", yes = "ATTACH", no = "CANCEL",
            icon = Ico(item), subject = item.ShownName, meta = $"{QelNum.N(inBag)} IN YOUR BAG",
            min = 1, max = inBag, value = inBag, whole = inBag,
            note = amount => amount >= inBag
                ? "The whole stack goes in the letter."
                : $"{amount} split off into the letter; {InWords.Counted(inBag - amount, "stays", "stay")} in your bag. Needs one free bag slot.",
        };
        desk.AskAmount(spec, amount =>
        {
            // The bag may have changed while the question stood open, so the stack is looked up
            // again. If 20 of 50 were asked for and 15 are left, 20 is not below 15 and the whole
            // stack is attached.
            if (amount <= 0 || Present(item) is not { } stack) return;
            if (amount < stack.count) SplitThenAttach(stack, amount);
            else Attach(stack);
        });
    }

    void SplitThenAttach(SelvaneInventoryItem item, int amount)
    {
        // The tests run in order and stop at the first refusal. CreateSplitStack is itself the
        // request, so it must come last, when the bags are there and a slot is free.
        var refusal = Inventory.Instance is not { } bags ? "Your bag is not ready yet."
            : !bags.FindFreeInventorySlot(out _, out _) ? "No free bag slot to split into. Free one first, or attach the whole stack."
            : !bags.CreateSplitStack(item, amount) ? "The split was refused. Nothing was attached."
            : null;
        if (refusal is not null)
        {
            desk.Say(refusal);
            return;
        }
        // The ids are gathered after the request, which relies on the new stack coming with a
        // later bag update; if it were counted here, FinishSplit would never accept it. A second
        // split replaces the first.
        var split = pendingSplit = new(item.templateId, amount, [.. Carried.Select(IdOf)]);
        desk.After(SplitWindow, () => GiveUp(split));
        desk.PaintSoon();
    }

    void FinishSplit()
    {
        if (pendingSplit is not { } split) return;
        // When 20 are split from 50, the remaining 30 fail on the count, and another stack of 20
        // that was there before fails on its id.
        bool IsIt(SelvaneInventoryItem item) =>
            item.templateId == split.TemplateId && item.count == split.Amount && !split.Before.Contains(IdOf(item));

        if (Carried.FirstOrDefault(IsIt) is not { } stack) return;
        // Cleared before Attach, so that whoever hears Changed already finds IsSplitting false.
        pendingSplit = null;
        Attach(stack);
        // Attach may have found no free well and said so itself; success is announced only when
        // the stack is really in the letter.
        if (IsAttached(stack)) desk.Say($"Split {stack.count} of {RichText.Escape(stack.ShownName)} into the letter.");
    }

    void GiveUp(PendingSplit split)
    {
        // Each split has its own set of ids, and sets compare by reference, so two splits of the
        // same item and amount still differ. The timer of an older one does nothing.
        if (pendingSplit != split) return;
        pendingSplit = null;
        desk.Say("The split stack did not arrive. Nothing was attached - check your bag.");
        desk.PaintSoon();
    }
}
