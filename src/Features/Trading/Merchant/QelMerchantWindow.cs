using Selvane;
using static Qel.Reckoning;

namespace Qel;

/// <summary>A merchant's shelf, with a basket to buy from it and a tray to sell from the bags. It opens when the wares are listed.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelMerchantWindow()
    : CommerceWindow<QelMerchantWindow>("trading/Qel_Merchant", order: 33605, suppressor: "merchant", hold: "Qel.Merchant")
{
    public enum Mode { Buy, Sell }

    const float FlashMs = 550;

    Mode mode;
    IReadOnlyList<Ware> wares = [];
    SpeechLine say = null!;
    /// <summary>For whose wares the basket is.</summary>
    OID? merchant;
    KeyedList<int, Coins.Chip> moreCurrencies = null!;

    /// <summary>When it is set there is a third tab, which closes the window and leads there.</summary>
    public static Action? RepairHandoff { get; set; }

    public override void Say(string line)
    {
        if (IsOpen) say.Say(line);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.MERCHANT_UPDATE, () =>
        {
            if (!NpcInteraction.WaresWereAskedFor)
            {
                PaintSoon();
                return;
            }
            Open();
            if (merchant != NpcInteraction.Instance?.MerchantId) BeginAnew();
        });
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Wares)) Close();
        });
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
        wiring.Event(EVENTS.INVENTORY_UPDATE, SettleTray);
        wiring.Event(EVENTS.ERROR_MESSAGE, TakeReason);
        wiring.Reply("item_purchase_result", OnPurchaseResult);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        say = new(Piece<Label>("ct_say"));
        moreCurrencies = Coins.Purse(Piece("ct_wallet_more"), () => Src);
        QelHudFx.AttachLinearWash(Piece("ct_lit"), static () => new(0, 0, 0, 0.35f), static () => new(0.10f, 0.07f, 0.05f, 0.40f));
        QelHudFx.AttachLinearWash(Piece("ct_barlit"), static () => new(0, 0, 0, 0.22f), static () => GarnetBand);
        wiring.Click(Piece("ct_tab_buy"), () => TurnTo(Mode.Buy));
        wiring.Click(Piece("ct_tab_sell"), () => TurnTo(Mode.Sell));
        wiring.Tap(Piece("ct_tab_repair"), HandOffRepair);
        BuildShelf(wiring);
        BuildBasket(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        mode = Mode.Buy;
        ResetShelf();
        Say(LineGreet);
    }

    /// <summary>With another merchant. Who comes back to the same one finds the basket as it was.</summary>
    void BeginAnew()
    {
        merchant = NpcInteraction.Instance?.MerchantId;
        mode = Mode.Buy;
        ResetShelf();
        PutAllBack();
        Say(LineGreet);
    }

    void PutAllBack()
    {
        EmptyBasketAndTray();
        ResetPayment();
    }

    protected override void Dismiss()
    {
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
        reader.Close();
        // What was sent is still answered, and leaves the basket then.
        buyQueue.Clear();
        QelInventoryWindow.CommerceEnded();
    }

    protected override void Paint()
    {
        wares = Src.Wares;
        var carried = Src.BagItems.ToList();
        var wareTypes = TypesOf(wares.Select(ware => Template(ware.templateId)));
        PaintMerchant(wareTypes);
        PaintTabs(carried.Count(item => Unsellable(item).Length == 0));
        PaintChips(mode == Mode.Buy ? wareTypes : TypesOf(carried));
        PaintWallet();
        PaintShelf(carried);
        PaintBasket();
    }

    void PaintMerchant(string[] wareTypes)
    {
        var portrait = Src.NpcPortrait();
        Piece("ct_face").Style.BackgroundImage = portrait;
        Piece("ct_face").Classes.Set("who__face--on", portrait is not null);
        SetPlain("ct_name", Src.NpcName);
        Set("ct_trade", Src.NpcTitle is { Length: > 0 } title ? RichText.Escape(title) : "Merchant");
        Set("ct_sells", RichText.Escape(string.Join(" · ", wareTypes.Select(Cap))));
    }

    void PaintTabs(int sellable)
    {
        Piece("ct_tab_buy").Classes.Set("k-tab--on", mode == Mode.Buy);
        Piece("ct_tab_sell").Classes.Set("k-tab--on", mode == Mode.Sell);
        Set("ct_tab_selln", sellable > 0 ? $"{sellable}" : "");
        Show("ct_tab_repair", RepairHandoff is not null);
    }

    void PaintWallet()
    {
        Set("ct_verida", N(Src.CurrencyAmount(VeridaId)));
        Set("ct_dovoz", N(Src.CurrencyAmount(DovozId)));
        string[] known = ["VERIDA", "DOVOZ", Src.Unit(VeridaId), Src.Unit(DovozId)];
        moreCurrencies.Show(wares.Select(ware => ware.currencyId).Distinct().Select(BaseOf)
            .Where(id => !known.Contains(Src.Unit(id))).DistinctBy(id => Src.Unit(id))
            .Select(id => new Coins.Chip(id, PurseBase(id), Src.CurrencyName(id))));
    }

    void TurnTo(Mode face)
    {
        if (mode == face) return;
        mode = face;
        chip = AllTypes;
        Piece<ScrollView>("ct_scroll").Offset = default;
        QelUIAudio.Tick();
        Say(face == Mode.Buy ? LineGreet : SellLine(Src.SellFactor));
        PaintSoon();
    }

    void HandOffRepair()
    {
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

    void Flash(string look)
    {
        var wallet = Piece("ct_wallet");
        wallet.Classes.Add(look);
        wallet.Schedule.Once(() => wallet.Classes.Remove(look), FlashMs);
    }
}
