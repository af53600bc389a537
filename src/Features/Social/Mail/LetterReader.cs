/*
 * Shows one letter of the mailbox and lets the player take its contents, answer it or delete it.
 * Paint is the way in: it notes the letter's id in shownId and fills the pane, with PaintShelf
 * drawing the attachments and PaintCoin the money. The button handlers look the letter up again
 * through Cur, so they do nothing once it is gone. Taking and paying are left to LetterClaims,
 * which also remembers what was emptied; answering and deleting are announced through events.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>The chosen letter: its words, what it carries, and throwing it away.</summary>
sealed class LetterReader
{
    /// <summary>A place of a letter that is filled, or was emptied in this stay.</summary>
    sealed record Attachment(MailEntry Letter, int Slot, LetterClaims.Taken? Taken);

    readonly Element pane;
    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly LetterClaims claims;
    readonly KeyedList<(int MailId, int Slot), Attachment> attachments;
    /// <summary>
    /// Id of the letter in the pane, -1 for none. Only Paint sets it.
    /// </summary>
    int shownId = -1;

    public LetterReader(Wiring wiring, Element pane, MailDesk desk, LetterClaims claims)
    {
        this.pane = pane;
        parts = new(pane);
        this.desk = desk;
        this.claims = claims;
        attachments = new(parts["ml_attrow"], "mail/attachment", static one => (one.Letter.mailId, one.Slot), BindAttachment)
        {
            SelectedClass = null,
            Clicked = (one, _) => TapAttachment(one),
        };
        QelDragScroll.Enable(parts.Get<ScrollView>("ml_bodybox"));
        wiring.Tap(parts["ml_takecoin"], TakeCoin);
        wiring.Tap(parts["ml_takeall"], TakeAllShown);
        wiring.Tap(parts["ml_reply"], () =>
        {
            if (Cur is { } letter && !Sys(letter)) Replied?.Invoke(letter);
        });
        wiring.Tap(parts["ml_del"], AskDelete);
    }

    /// <summary>The player wants to answer a letter.</summary>
    public event Action<MailEntry>? Replied;
    public event Action? Deleted;

    MailEntry? Cur => shownId < 0 ? null : LetterOf(shownId);

    void TakeCoin()
    {
        if (Cur is not { } letter) return;
        if (letter.cashOnDelivery) claims.AskPayAndTake(letter);
        else claims.TakeCoinOf(letter);
    }

    void TakeAllShown()
    {
        if (Cur is not { } letter) return;
        if (!letter.cashOnDelivery) MarkRead(letter);
        claims.TakeAll(letter);
    }

    /// <param name="letter">Null when there is none to show.</param>
    public void Paint(MailEntry? letter)
    {
        pane.Classes.Set("mlr--empty", letter is null);
        if (letter is null)
        {
            // With no id, Cur is null, so the buttons do nothing and an open delete question fails
            // its check.
            shownId = -1;
            parts.Set("ml_rempty_t",
                Box.Count > 0 ? "Pick a letter to read it." : "No letters yet. When a friend or the realm writes to you, it lands here.");
            parts.Show("ml_rempty_go", Box.Count == 0);
            return;
        }
        // Must run before shownId changes: only another letter resets the scroll, while a repaint
        // of the same one keeps the reader's place.
        if (shownId != letter.mailId) parts.Get<ScrollView>("ml_bodybox").Offset = default;
        shownId = letter.mailId;
        // Among the gifts, the next letter takes the place of one that has been emptied.
        pane.Meaning = shownId;
        parts.SetVerbatim("ml_rname", SenderName(letter));
        parts.Set("ml_rkind", Sys(letter) ? "A LETTER FROM THE REALM" : "A LETTER FROM A PLAYER");
        parts.SetVerbatim("ml_rsubj", SubjectOf(letter));
        parts.Mark("ml_av", "mlr__av--sys", Sys(letter));
        PaintExpiry(parts.Get<Label>("ml_rexp"), letter);
        if (letter.message.Length > 0) parts.SetVerbatim("ml_body", RichText.Escape(Told(letter, letter.message)));
        else parts.Set("ml_body", "This letter has no words, only what it carries.");
        parts.Mark("ml_body", "mlr__body--none", letter.message.Length == 0);
        PaintShelf(letter);
        PaintCoin(letter);
        parts.Show("ml_reply", !Sys(letter));
        parts["ml_del"].Enabled = !Holds(letter);
        parts.Set("ml_warn", Holds(letter) ? "Take what is inside before deleting - a deleted letter is gone with its contents." : "");
    }

    void PaintShelf(MailEntry letter)
    {
        // Slots are numbered before the filter, so a row keeps its place number in the letter.
        // With place 0 filled, 1 emptied by the player and 2 bare without a record, the rows are 0
        // and 1; the emptied one stays because claims still has its record.
        attachments.Show(letter.items
            .Select((place, slot) => new Attachment(letter, slot, place.IsFilled ? null : claims.TakenFrom(letter.mailId, slot)))
            .Where(one => one.Taken is not null || letter.items[one.Slot].IsFilled));
        var left = ItemsLeft(letter);
        // Counts the emptied rows too, so Show has to come first. With 3 rows and 2 still filled
        // the caption reads "2 OF 3 LEFT"; with all 3 filled, just "3".
        var total = attachments.Items.Count;
        var isUnpaid = IsUnpaid(letter);
        var isGift = !letter.cashOnDelivery && Carries(letter);
        parts.Set("ml_rread", isUnpaid ? "PAY ON DELIVERY" : isGift ? "GIFTS INSIDE" : "");
        parts.Mark("ml_rread", "k-pip--warn", isUnpaid);
        parts.Mark("ml_rread", "k-pip--gold", isGift);
        parts.Show("ml_shelf", total > 0);
        parts.Set("ml_attcap", "ATTACHED   ·   " + (left == total ? $"{total}" : $"{left} OF {total} LEFT"));
        parts.Set("ml_atthint",
            isUnpaid ? "tap one to see it   ·   pay the price to take them"
            : left > 0 ? "tap one to see it   ·   double-tap to take it"
            : "all taken");
        parts.Show("ml_takeall", left > 0 && !letter.cashOnDelivery);
    }

    void PaintCoin(MailEntry letter)
    {
        var money = MoneyOf(letter);
        var isPrice = letter.cashOnDelivery;
        parts.Show("ml_coinrow", money.Amount > 0);
        parts.Mark("ml_coinrow", "mlr__coin--cod", isPrice);
        QelCurrencyArt.Apply(parts["ml_coinface"], money.CurrencyId);
        parts.Set("ml_coinv", (isPrice ? "" : "+") + QelNum.N(money.Amount));
        parts.SetPlain("ml_coinnote", isPrice
            ? $"The price of what it carries. Pay it to take them; unpaid, the letter goes back to {SenderName(letter)}."
            : $"{money.Name} sent with the letter. It goes straight to your purse.");
        parts.Set("ml_takecoin_t", isPrice ? "PAY & TAKE" : "TAKE");
        // Plain coin can be taken whenever its row is shown. A price needs items left to pay for,
        // so the button goes once they are out.
        parts.Show("ml_takecoin", !isPrice || ItemsLeft(letter) > 0);
        // One gold button: where there are items to take as well, it is theirs.
        parts.Mark("ml_takecoin", "k-b--go", isPrice || ItemsLeft(letter) == 0);
    }

    static void BindAttachment(Element block, Attachment one)
    {
        // A taken place is empty in the letter by now, so name, count and icon come from the
        // record of the taking. Passing no item also drops the quality colour, enchantment and
        // sockets from the well.
        var place = one.Letter.items[one.Slot];
        var well = block.Need<MailWell>("well");
        var count = one.Taken?.Count ?? place.count;
        block.Classes.Set("att--taken", one.Taken is not null);
        block.Need<Label>("name").Plain = one.Taken?.Name ?? NameOf(place);
        well.Show(one.Taken is null ? place.item : null, () => one.Taken?.Icon ?? Ico(place.item), count > 1 ? $"×{count}" : "");
    }

    void TapAttachment(Attachment one)
    {
        if (one.Taken is not null) return;
        // The card may outlive this record of the letter, so its verbs keep the id and slot and
        // look the letter up when pressed. Paying takes no slot, since the price is for the whole
        // letter.
        var mailId = one.Letter.mailId;
        var slot = one.Slot;
        var verb = one.Letter.cashOnDelivery
            ? QelTooltip.CardVerb("PAY & TAKE", () => claims.AskPayAndTake(LetterOf(mailId)))
            : QelTooltip.CardVerb("TAKE", () => claims.TakeItem(LetterOf(mailId), slot));
        // A filled place may have no item record; the card then gets a bare one with only the
        // name.
        var item = one.Letter.items[slot].item ?? new() { name = NameOf(one.Letter.items[slot]) };
        desk.TapWell(attachments.RowOf((mailId, slot))!, item, [verb]);
    }

    void AskDelete()
    {
        if (Cur is not { mailId: var mailId } letter || Holds(letter)) return;
        var spec = new QelOverlay.ConfirmSpec
        {
            title = "DELETE LETTER", yes = "DELETE", no = "KEEP IT", danger = true,
            subject = SubjectOf(letter).Clipped(LongestAsked), meta = From(letter),
            message = "It holds nothing now. Once deleted it is gone for good.",
        };
        // The question lapses if another letter is shown, or if this one is gone or holds
        // something again. The desk repeats this check right before the yes, which is why Cur
        // cannot be null there.
        desk.Ask(spec, still: () => shownId == mailId && Cur is { } now && !Holds(now), yes: () =>
        {
            Delete(Cur!);
            Deleted?.Invoke();
            desk.PaintSoon();
            desk.Say("Letter deleted.");
        });
    }
}
