/*
 * Fills the counter with cells, answers taps on them and sells slot packs. BuildCounter makes one
 * cell for each possible slot and has to run before PaintSlots, which hands the cells either the
 * standing stall's wares or the draft's. A tap reads the state its cell was last given, and leads
 * to a hint or to the price question. PaintRoom shows how many slots are open and what more of
 * them cost.
 */
using static Qel.QelVendState;

namespace Qel;

// The counter's cells, and buying more of them.
sealed partial class StallPage
{
    const float PingMs = 900;

    readonly List<CounterCell> cells = [];

    /// <summary>
    /// Kept between 1 and MaxSlots: with 0 owned, one place is still shown as open, and no count
    /// goes beyond the cells that exist.
    /// </summary>
    static int OpenSlots => Math.Clamp(OwnedSlots, 1, MaxSlots);

    void BuildCounter(Wiring wiring)
    {
        for (var i = 0; i < MaxSlots; i++)
        {
            var cell = new CounterCell { Root = { Name = $"iv_vd_slot_{i}" } };
            // The cell is captured, not its ware, so a tap finds whatever the latest repaint put
            // there.
            wiring.Tap(cell.Root, () => OnCell(cell));
            Piece("slots").Add(cell.Root);
            cells.Add(cell);
        }
        wiring.Tap(Piece("vip"), static () => Door<IPatronDoor>.Window?.Open());
        wiring.Tap(Piece("pack"), OnBuySlots);
    }

    void PaintSlots()
    {
        // The draft is cut to the open slots; the wares of a standing stall are shown uncut.
        var wares = ShowsStanding ? OnCounter : [.. Draft.Take(OpenSlots)];
        // Past the end of the wares the cell gets null, and then i < OpenSlots decides between
        // empty and locked.
        foreach (var (i, cell) in cells.Index()) cell.Show(wares.ElementAtOrDefault(i), isOwned: i < OpenSlots);

        // An unknown counter gives a blank line, as an empty list would otherwise read "All sold".
        Line("used").Text = !ShowsStanding ? $"{Draft.Count} of {OpenSlots} filled"
            : !OnCounterKnown ? ""
            : wares.Count > 0 ? $"{wares.Count} left" : "All sold";
    }

    /// <summary>
    /// The lock is tested first, so a locked place explains how to open it even while a stall
    /// stands.
    /// </summary>
    void OnCell(CounterCell cell)
    {
        if (cell.IsLocked)
        {
            PingRoom();
            OnVendSaid($"Slots {OpenSlots + 1} to {MaxSlots} open with VIP membership, "
                + $"or {SlotPack} at a time with a slot pack (ROOM, under the counter).");
        }
        else if (ShowsStanding)
        {
            OnVendSaid(cell.Ware is null
                ? "A standing stall takes no new wares. Close it to restock."
                : "Close the stall to change what is on it. Unsold wares come back to your bag.");
        }
        else
        {
            OnSlot(cell.Ware);
        }
    }

    void OnSlot(Listing? ware)
    {
        // The ware came from the draft, as OnCell has dealt with a standing stall before, so it is
        // asked about as listed and a price of 0 takes it off.
        if (ware is null) OnVendSaid(HowToList);
        else AskPrice(ware, listed: true, VendorPriceOf(ware));
    }

    void PaintRoom()
    {
        var isFull = OpenSlots == MaxSlots;
        Piece("room").Classes.Set("vd__room--full", isFull);
        Line("roomv").Text = $"{OpenSlots} OF {MaxSlots} OPEN";
        Line("roomt").Text = isFull
            ? "Every slot on your counter is open."
            : $"Slots {OpenSlots + 1} to {MaxSlots} open with VIP, or {SlotPack} at a time with a slot pack. Kept for good.";
        Line("pack_t").Text = $"+{SlotPack} slots";
        Line("pack_v").Text = QelNum.N(SlotPackPrice);
        QelCurrencyArt.Apply(Piece("pack_c"), SlotPackCurrency);
        // Disabled while a purchase is under way as well, which keeps a second one from being
        // started with this button.
        Piece("pack").Enabled = !BuyingNow && !isFull;
        Piece("vip").Displayed = Door<IPatronDoor>.Window is not null;
    }

    void PingRoom()
    {
        var room = Piece("room");
        room.Classes.Add("vd__room--ping");
        // Takes the class off again, so that a later ping can add it anew.
        room.Schedule.Once(() => room.Classes.Remove("vd__room--ping"), PingMs);
    }

    void OnBuySlots()
    {
        // Nothing is asked when there is no slot left to gain. Below that, the sum in the question
        // stops at MaxSlots: with 18 owned, packs of 5 and a limit of 20, it names 20 and not 23.
        if (OwnedSlots >= MaxSlots)
        {
            OnVendSaid("Every slot on your counter is open already.");
            return;
        }
        var question = new QelOverlay.ConfirmSpec
        {
            title = "MORE STALL ROOM",
            message = $"{SlotPack} more slots on every stall you open, for good.",
            yes = "BUY",
            no = "NOT NOW",
            subject = QelLocalize.T($"+{SlotPack} STALL SLOTS"),
            subjectColour = Gold,
            meta = $"{OwnedSlots} NOW{WideDot}{Math.Min(OwnedSlots + SlotPack, MaxSlots)} AFTER{WideDot}{MaxSlots} IN ALL",
        };
        AddFee(question, "COST", SlotPackCurrency, SlotPackPrice);
        AskToBuy(question, "slots", "pack");
    }
}
