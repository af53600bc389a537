/*
 * Opens and closes the stall, shows it as a buyer would see it, and holds the helpers through
 * which the page asks before money is spent. OnOpenStall serves one button for both directions: it
 * checks the draft and passes it to AskToOpen, or passes a standing stall to AskCloseStall.
 * Nothing is sent until the player says yes, since the acts run inside OnYes. AddFee and AskToBuy
 * also serve the skin and slot purchases.
 */
using Selvane;
using static Qel.QelVendState;

namespace Qel;

// Opening and closing the stall, and what else costs money. Every sum is shown before it is paid.
sealed partial class StallPage
{
    const int Verida = CurrencyIds.Verida;

    static readonly Colour Gold = new(0.93f, 0.81f, 0.47f, 1);

    static string? SignOfRunning => MyStalls.FirstOrDefault(static stall => stall.Oid == RunningStallOid).Sign;

    void OnOpenStall()
    {
        // While an opening is under way the button neither opens nor closes.
        if (Busy) return;
        if (ShowsStanding)
        {
            // The sign is named only when there are several stalls to tell apart.
            AskCloseStall(RunningStallOid, MyStalls.Count > 1 ? SignOfRunning : null);
            return;
        }
        // The worth of all wares together, checked against the purse below and shown in the
        // question as the sum they would bring.
        var total = Draft.Sum(static ware => ware.Worth);
        if (Draft.Count == 0)
        {
            Refused("Put at least one item on the counter first: tap it in your bag.");
        }
        else if (string.IsNullOrWhiteSpace(DraftName))
        {
            Refused("Give your stall a name first.");
            name.Focus();
        }
        else if (total + DovozHeld(Verida) > PurseCeiling)
        {
            // HighestPrice kept each price under the ceiling with the purse as it was then. The
            // purse may have grown since, so the sum is checked once more; reaching the ceiling
            // exactly is still allowed.
            Refused("Your purse plus this counter would pass 2,000,000,000 Verida. Lower a price or take something off.");
        }
        else
        {
            AskToOpen(total);
        }
    }

    void AskToOpen(long total)
    {
        var skin = Catalog?.Get(DraftSkin);
        // Without a catalog or a matching skin the question speaks of the premium box.
        var look = skin is null ? "PREMIUM BOX" : skin.free ? "CLASSIC (GENERAL OR PREMIUM)" : skin.displayName.ToUpperInvariant();
        var question = new QelOverlay.ConfirmSpec
        {
            title = "OPEN YOUR STALL",
            message = PermitInHand
                ? "You keep this stall yourself: it stands where you do, and closes when you leave. Unsold wares come back then."
                : "Your stall stands where you are now. Unsold wares come back when it closes.",
            yes = "OPEN",
            no = "NOT YET",
            icon = skin?.thumbnail,
            subject = Quoted(DraftName.Trim()),
            subjectColour = Gold,
            meta = InWords.Counted(Draft.Count, "WARE") + (PermitInHand ? "" : $"{WideDot}{InWords.Counted(DraftHours, "HOUR")}{WideDot}{look}"),
        }.Money("ALL WARES", Verida, total, "VERIDA");
        // A permit in hand has been paid for.
        if (!PermitInHand && HourFee(DraftHours) is > 0 and var fee) AddFee(question, "STALL FEE", HourCurrency, fee);

        OnYes(question, () =>
        {
            // PermitInHand is read again at the yes, not taken from when the question was put.
            // With a permit the draft is submitted; without one the permit is requested first. The
            // sound marks success only, but the repaint follows either way.
            if (PermitInHand ? SubmitDraft() : RequestPermit()) QelUIAudio.Confirm();
            repaint();
        });
    }

    /// <summary>
    /// Returns whether the request went out, and has already told the player why if it did not.
    /// </summary>
    bool RequestPermit()
    {
        if (RequestOpen(out var refusal)) return true;
        Refused(refusal);
        return false;
    }

    void AskCloseStall(long oid, string? sign)
    {
        // 0 stands for no stall, so there is nothing to ask.
        if (oid == 0) return;
        var question = new QelOverlay.ConfirmSpec
        {
            title = "CLOSE YOUR STALL",
            message = "The stall packs up and your unsold wares come back to your bag.",
            yes = "CLOSE",
            no = "KEEP OPEN",
            danger = true,
            subject = string.IsNullOrEmpty(sign) ? "Your stall" : Quoted(sign),
        };
        // The oid was fixed when the question was asked, so a yes closes that stall even if
        // another has become the running one meanwhile.
        OnYes(question, () =>
        {
            if (!CloseMyStall(oid))
            {
                Refused("Could not reach the market to close the stall.");
                return;
            }
            // Reached only once the request was accepted; after a failure the stall stays listed
            // as it was.
            OnMyStallClosed(oid);
            QelUIAudio.Move();
            OnVendSaid("Your stall is packing up.");
        });
    }

    void OnBuyerView()
    {
        // A standing stall is previewed with what is known to be left on it, a draft with what is
        // laid out. An empty list is refused in words that fit the case.
        var wares = ShowsStanding ? OnCounter : Draft;
        if (wares.Count == 0)
        {
            Refused(ShowsStanding
                ? "Tap your stall's box in the world first, so the page knows what is left on it."
                : "Put something on the counter first: a buyer would see an empty stall.");
            return;
        }
        var sign = ShowsStanding ? SignOfRunning : DraftName;
        // The wares go over as a new list, so adding to the draft or taking from it later does not
        // change the one handed to the preview.
        Door<IStallDoor>.Window?.PreviewAsBuyer([.. wares], string.IsNullOrWhiteSpace(sign) ? "My stall" : sign.Trim(), ResolveForBuyer);
    }

    /// <summary>The wares of a standing stall are no longer in the bags; one of their kind stands in.</summary>
    SelvaneInventoryItem? ResolveForBuyer(long oid, int templateId)
    {
        // The very item is looked for in the bags first. If that fails the template id decides,
        // and an id below 1 gives null.
        if (oid != 0 && source.TryGetSelvaneItem(FindRef(oid), out var item)) return item;
        return templateId >= 1 ? Inventory.Instance?.GetItemByTemplateID(templateId) : null;
    }

    void AddFee(QelOverlay.ConfirmSpec question, string label, int currency, long fee)
    {
        var held = DovozHeld(currency);
        // A shortfall is shown here, not refused: holding 50 with a fee of 80 shows -30 left, with
        // a warning.
        question.Money(label, currency, fee, "DOVOZ", strong: true).Money("LEFT AFTER", currency, held - fee, "DOVOZ", warn: held < fee);
    }

    /// <summary>
    /// Speaks up only on refusal; a purchase that goes through is not announced here.
    /// </summary>
    void AskToBuy(QelOverlay.ConfirmSpec question, string what, string id) => OnYes(question, () =>
    {
        if (!Buy(what, id, out var refusal)) OnVendSaid(refusal);
    });

    /// <summary>
    /// Any answer but yes is dropped, so the act must hold everything that is to happen.
    /// </summary>
    static void OnYes(QelOverlay.ConfirmSpec question, Action act) => QelOverlay.Confirm(question, yes =>
    {
        if (yes) act();
    });
}
