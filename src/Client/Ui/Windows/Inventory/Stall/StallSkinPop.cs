/*
 * Shows the stall skins as selectable cards, with a panel that describes the selected one and a
 * button to use it or trade for it. Open takes the catalogue, fills the cards and selects the
 * draft skin, but the panel is filled only by PaintPop, which the owner has to call after opening
 * and whenever draft, ownership or tickets change. Taps are only passed on through Picked, Go and
 * Dismiss: even the closing cross waits for the owner to call Close.
 */
using static Qel.QelVendSkinCatalog;
using static Qel.QelVendState;
using static Qel.StallSkinWords;

namespace Qel;

/// <summary>The cards of all stall skins. It lies over the bags, so that the box stays in view while they are tried.</summary>
sealed class StallSkinPop
{
    readonly Element root;
    readonly ScrollView scroll;
    readonly KeyedList<string, Skin> cards;
    /// <summary>Null while it is closed.</summary>
    QelVendSkinCatalog? catalog;

    public StallSkinPop(Wiring wiring, Element root)
    {
        this.root = root;
        scroll = root.Need<ScrollView>("iv_vd_pop_scroll");
        QelDragScroll.Enable(scroll);
        cards = new(Piece("grid"), "inventory/stall-skin", static skin => skin.id, PaintCard)
        {
            SelectedClass = "vdp__card--sel",
            Clicked = (skin, _) =>
            {
                QelUIAudio.Tick();
                // The callbacks are set by the object initializer, after this constructor has run.
                // Inside a lambda they are read only when the tap comes, so they must not be
                // called directly from here.
                Picked!(skin);
            },
        };
        wiring.Tap(Piece("x"), () => Dismiss!());
        wiring.Click(Piece("go"), () =>
        {
            if (cards.Selected is { } skin) Go!(skin);
        });
    }

    public required Action<Skin> Picked { get; init; }

    /// <summary>The picked skin is to be used, or traded for.</summary>
    public required Action<Skin> Go { get; init; }
    public required Action Dismiss { get; init; }

    public bool IsOpen => catalog is not null;

    public void Open(QelVendSkinCatalog skins)
    {
        catalog = skins;
        cards.Show(skins.skins);
        cards.Select(skins.Get(DraftSkin)?.id ?? "");
        scroll.Offset = Vector2.Zero;
        Cover(true);
        root.PlayIn("vdp--in");
    }

    public void Close()
    {
        catalog = null;
        Cover(false);
    }

    public void PaintPop()
    {
        if (catalog is null) return;
        cards.Show(catalog.skins);
        Line("owned").Text = $"{catalog.skins.Count(Owned)} OF {catalog.skins.Count} OWNED";

        var skin = cards.Selected;
        var isInUse = skin?.id == DraftSkin;
        var isOwned = skin is not null && Owned(skin);
        var need = skin is null ? 0 : TicketsOf(skin);
        var held = TicketsHeld();
        Line("name").Text = skin is null ? "" : Name(skin);
        Line("blurb").Text = skin is null ? "" : Blurb(skin, need, held);

        Line("go_t").Text = isInUse ? "IN USE" : isOwned ? "USE THIS SKIN" : "TRADE";
        Line("go_v").Text = skin is null ? "" : $"{Price(skin)}  ·  {held} HELD";
        Piece("go_c").Displayed = Piece("go_v").Displayed = skin is not null && !isOwned;

        // An owned skin needs no tickets, but a running purchase blocks it too. For one that is
        // not owned, a price of 3 with 2 held keeps the button off, and with 3 held turns it on,
        // provided that a ticket item is known.
        var mayGo = skin is not null && !isInUse && !BuyingNow && (isOwned || (TicketItem >= 1 && held >= need));
        Piece("go").Enabled = mayGo;
        Piece("go").Classes.Set("vdp__go--off", !mayGo);
    }

    Element Piece(string part) => root.Need("iv_vd_pop_" + part);

    Label Line(string part) => root.Need<Label>("iv_vd_pop_" + part);

    void Cover(bool on)
    {
        root.Classes.Set("vdp--on", on);
        root.Parent?.Classes.Set("iv__body--skins", on);
    }

    /// <summary>
    /// The free case must come first, since Owned is true for free skins as well. With 1 ticket
    /// held of 3 needed, the text ends in "You hold 1 of the 3 tickets it takes".
    /// </summary>
    static string Blurb(Skin skin, int need, int held)
    {
        if (skin.free)
            return "Free for every stall. In the world the classic box shows as the General Box or the Premium Box, picked at random.";
        if (Owned(skin)) return skin.blurb;
        var lack = held < need ? $"  You hold {held} of the {need} tickets it takes; tickets come from the web shop." : "";
        return $"{skin.blurb} Bought once, kept for good.{lack}";
    }

    void PaintCard(Element card, Skin skin)
    {
        // The free skin stands for two boxes, so it shows two pictures side by side when the
        // catalogue has the general one. Without that it falls back to the single thumbnail.
        var isPair = skin.free && catalog?.generalThumb is not null;
        card.Name = "iv_vd_skin_" + skin.id;
        card.Need("pair").Displayed = isPair;
        card.Need("thumb").Displayed = !isPair;
        card.Need("general").Style.BackgroundImage = catalog?.generalThumb;
        card.Need(isPair ? "premium" : "thumb").Style.BackgroundImage = skin.thumbnail;
        card.Need<Label>("name").Text = Name(skin);
        card.Need<Label>("tier").Text = skin.free ? "GENERAL OR PREMIUM, AT RANDOM" : skin.tier;

        var isInUse = skin.id == DraftSkin;
        var state = card.Need<Label>("state");
        var isForSale = !isInUse && !Owned(skin);
        // A skin that is for sale also gets the text OWNED here, but its label is hidden below and
        // the price shows instead.
        state.Text = isInUse ? "IN USE" : skin.free ? "FREE   ·   OWNED" : "OWNED";
        state.Classes.Set("vdp__cw--on", isInUse);
        state.Displayed = !isForSale;
        card.Need<Label>("price").Text = Price(skin);
        card.Need("price").Displayed = card.Need("ticket").Displayed = isForSale;
    }
}
