/*
 * Runs the merchant window: it opens on the game's events, builds the parts and passes each paint
 * on to them. Basket, shelf, payment and card are objects that share one WareBook and get the
 * window itself, through which they can speak. Build makes them, Paint reads wares and bags and
 * hands them round, and TurnTo switches between buying and selling. Dismiss empties the basket,
 * while closing alone only stops the sending.
 */
using Selvane;
using static Qel.MerchantWords;
using static Qel.WareBook;

namespace Qel;

/// <summary>A merchant's shelf, with a basket to buy from it and a tray to sell from the bags. It opens when the wares are listed.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelMerchantWindow()
    : CommerceWindow<QelMerchantWindow>("trading/Qel_Merchant", order: 33605, suppressor: "merchant", hold: "Qel.Merchant")
{
    public enum Mode { Buy, Sell }

    readonly WareBook book = new();
    /// <summary>
    /// This and the parts below are null until Build has run.
    /// </summary>
    SpeechLine say = null!;
    MerchantPurse purse = null!;
    MerchantBasket basket = null!;
    MerchantShelf shelf = null!;
    MerchantPayment payment = null!;
    BasketCard card = null!;

    /// <summary>For whose wares the basket is.</summary>
    OID? merchant;

    /// <summary>Opens the smith. When it is set there is a third tab, which closes the window and leads there.</summary>
    public static Action? RepairHandoff { get; set; }

    public override void Say(string line)
    {
        // A line said while the window is closed is dropped. That also keeps calls away from the
        // label before it is built.
        if (IsOpen) say.Say(line);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.MERCHANT_UPDATE, () =>
        {
            // The wares can also change without the player having asked for them. That repaints
            // but must not open the window.
            if (!NpcInteraction.WaresWereAskedFor)
            {
                PaintSoon();
                return;
            }
            Open();
            // Open may leave the window shut, so IsOpen is checked before anything is reset. The
            // same merchant's next update leaves the basket alone.
            if (IsOpen && merchant != NpcInteraction.Instance!.MerchantId) BeginAnew();
        });
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Wares)) Close();
        });
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        QelHudFx.AttachLinearWash(Piece("ct_lit"), static () => new(0, 0, 0, 0.35f), static () => new(0.10f, 0.07f, 0.05f, 0.40f));
        QelHudFx.AttachLinearWash(Piece("ct_barlit"), static () => new(0, 0, 0, 0.22f), static () => GarnetBand);
        say = new(Piece<Label>("ct_say"));
        purse = new(Piece("ct_wallet"));
        // The order matters from here: the shelf takes the basket, the payment takes basket and
        // purse, and the card takes the payment, so each must exist before it is passed on.
        basket = new(book, this);
        shelf = new(wiring, Root, basket, book, this);
        payment = new(wiring, basket, book, purse, this);
        card = new(wiring, Root, basket, book, payment, this);
        // Stacks may shrink or vanish with any change to the bags, so the tray is settled each
        // time.
        wiring.Event(EVENTS.INVENTORY_UPDATE, basket.SettleTray);
        wiring.Click(Piece("ct_tab_buy"), () => TurnTo(Mode.Buy));
        wiring.Click(Piece("ct_tab_sell"), () => TurnTo(Mode.Sell));
        wiring.Tap(Piece("ct_tab_repair"), HandOffRepair);
    }

    protected override void Opened(Wiring wiring) => Greet();

    /// <summary>
    /// Runs at each opening and for each new merchant, and starts on the buying side with a fresh
    /// shelf. It leaves the chosen wares alone.
    /// </summary>
    void Greet()
    {
        basket.Mode = Mode.Buy;
        shelf.Reset();
        Say(LineGreet);
    }

    /// <summary>Empties the basket for another merchant. Who comes back to the same one finds it as it was.</summary>
    void BeginAnew()
    {
        // Noted first, so that further updates from this merchant no longer count as a change.
        merchant = NpcInteraction.Instance!.MerchantId;
        PutAllBack();
        Greet();
    }

    void PutAllBack()
    {
        card.Clear();
        payment.Reset();
    }

    protected override void Dismiss()
    {
        // Put back before the base class dismisses the window. Closed does not do this, which is
        // how a basket can outlast a plain close.
        PutAllBack();
        base.Dismiss();
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Arrive(50, Piece("ct_bar"), Root.FindByClass("ct__left"), Root.FindByClass("shelf"));
    }

    protected override void Closed()
    {
        base.Closed();
        shelf.Closed();
        // Nothing further is to be sent once the window is gone.
        payment.StopSending();
        QelInventoryWindow.CommerceEnded();
    }

    protected override void Paint()
    {
        var wares = Src.Wares;
        // Copied into a list once, since it is both counted for the tab and handed to the shelf.
        // Both then work from the same stacks.
        var carried = Src.BagItems.ToList();
        PaintMerchant(wares);
        PaintTabs(carried.Count(static item => Unsellable(item).Length == 0));
        purse.Paint(wares);
        shelf.Paint(wares, carried);
        card.Paint();
    }

    void PaintMerchant(IEnumerable<Ware> wares)
    {
        var portrait = Src.NpcPortrait();
        Piece("ct_face").Style.BackgroundImage = portrait;
        // Without a portrait the image is set to null and the class comes off, so the last
        // merchant's face does not stay.
        Piece("ct_face").Classes.Set("who__face--on", portrait is not null);
        SetPlain("ct_name", Src.NpcName);
        Set("ct_trade", Src.NpcTitle is { Length: > 0 } title ? RichText.Escape(title) : "Merchant");
        var types = TypesOf(wares.Select(ware => book.Template(ware.templateId)));
        Set("ct_sells", RichText.Escape(string.Join(" · ", types.Select(Reckoning.Cap))));
    }

    void PaintTabs(int sellable)
    {
        Piece("ct_tab_buy").Classes.Set("k-tab--on", basket.Buys);
        Piece("ct_tab_sell").Classes.Set("k-tab--on", !basket.Buys);
        // Counts only the stacks he would take, and shows nothing instead of 0.
        Set("ct_tab_selln", sellable > 0 ? $"{sellable}" : "");
        Show("ct_tab_repair", RepairHandoff is not null);
    }

    void TurnTo(Mode face)
    {
        // A tap on the tab that is already open must not scroll the shelf back or repeat the
        // greeting.
        if (basket.Mode == face) return;
        basket.Mode = face;
        shelf.StartAtTop();
        QelUIAudio.Tick();
        Say(face == Mode.Buy ? LineGreet : SellLine(Src.SellFactor));
        PaintSoon();
    }

    void HandOffRepair()
    {
        // Closes first, so the window is gone before the handler runs. Whatever the handler throws
        // ends up in the log and does not reach the tap that called it.
        Close();
        try
        {
            RepairHandoff?.Invoke();
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} repair handoff threw", failure);
        }
    }
}
