/*
 * Shows one stall at a time: another player's, named by a shop update, or a preview made of the
 * player's own listings. Both come in through ShowStall, which sets browseOid and either opens the
 * window or asks for a repaint. Paint then takes the wares afresh, and the head, shelf, pick and
 * purse are drawn from them. The shop events change the state and leave the drawing to Paint.
 * Closed puts the state back, so that the next opening starts with no stall, no preview and no
 * purchase under way.
 */
using Selvane;

namespace Qel;

/// <summary>
/// Another player's stall, with the bag standing beside it. One's own is kept in the inventory's stall mode, and comes here only as a preview.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelStallWindow()
    : CommerceWindow<QelStallWindow>("trading/Qel_Stall", order: 33620, suppressor: "stall", hold: "Qel.Stall"), IStallDoor
{
    /// <summary>
    /// Stands in browseOid for the preview. As it is not 0, Open takes the preview for a stall that
    /// can be brought back to the front.
    /// </summary>
    const long PreviewOid = -7;

    /// <summary>How far the bag reaches past the window's right margin, and the gap that it is left.</summary>
    const float BagCommerceWidth = 1050, BagGap = 24;

    protected override bool EndsOnTheWay => false;

    const string AllSold = "Everything on this stall has been sold.", NothingHere = "Nothing on this stall right now.";

    /// <summary>
    /// The stall on show: 0 for none, PreviewOid for the preview, or else the oid of the last shop
    /// update that was let through.
    /// </summary>
    long browseOid;
    /// <summary>
    /// While this is set, Paint shows no wares, whatever View still holds. ShowStall and Closed
    /// clear it.
    /// </summary>
    bool soldOut;
    /// <summary>Whether the player bought the last ware. Of any other empty stall nobody says whether it was sold out or closed.</summary>
    bool boughtOut;
    /// <summary>
    /// The wares as of the last Paint. PaintHead reads these and not View, so that soldOut counts
    /// there too.
    /// </summary>
    IReadOnlyList<StallWare> wares = [];
    SpeechLine sayL = null!;
    KeyedList<int, Coins.Chip> purse = null!;

    /// <summary>Opens the stall that the player looks at; without one, the player is taken to their own.</summary>
    public static new void Open()
    {
        if (Instance is { browseOid: not 0 } window) window.SetOpen(true);
        else QelInventoryWindow.OpenVend();
    }

    public void PreviewAsBuyer(IReadOnlyList<QelVendState.Listing> listings, string sign, Func<long, int, SelvaneInventoryItem?> resolve)
    {
        // Set before ShowStall, so that an opening or a painting that it starts already finds the
        // preview.
        preview = new(listings, sign, resolve);
        ShowStall(PreviewOid);
        // Has to follow ShowStall, since Say drops a line while the window is closed.
        Say("This is your stall as a buyer sees it. Hover or hold a ware to read its card; nothing can be bought here.");
    }

    public override void Say(string line)
    {
        if (IsOpen) sayL.Say(line);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.SHOP_UPDATE, OnShopUpdate);
        wiring.Event(EVENTS.CLOSE_SHOP, OnShopEmptied);
        ErrorSources.Hear(wiring, TakeRefusal);
        wiring.Event(EVENTS.INVENTORY_UPDATE, SettlePurchase);
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        sayL = new(Piece<Label>("st_say"));
        purse = Coins.Purse(Piece("st_purse"), () => View);
        BuildShelf(wiring);
        BuildPick(wiring);
        Set("st_hint", FingerPlay.IsOn ? "HOLD A WARE TO READ IT" : "HOVER A WARE TO READ IT");
    }

    protected override void Opened(Wiring wiring)
    {
        // An opening resets the shelf here. ShowStall does it only when the stall changes in a
        // window that is already open.
        ResetShelf();
        QelInventoryWindow.StallBeside(true);
        ComeToFront();
        Say(View.Wares.Count == 0 ? NothingHere
            : FingerPlay.IsOn ? "Tap a ware to pick it. Hold one to read it."
            : "Pick a ware to buy it. Hover one to read it.");
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Arrive(40, Piece("st_bar"), Piece("st_who"), Piece("st_strip"), Piece("st_body"), Piece("st_wallet"));
    }

    protected override void Dock()
    {
        const float Narrowest = 900;
        base.Dock();
        // Set after base.Dock, so that this width stands. With margins of 40 on both sides, a root
        // 2400 wide gives 2400 - 80 - 1050 - 24 = 1246; one 1920 wide would give 766, so the card
        // stays at 900.
        Card!.Style.Width = MathF.Max(Narrowest, Root.Place.Width - Margins.Left - Margins.Right - BagCommerceWidth - BagGap);
    }

    protected override bool CloseLayer()
    {
        // With a ware picked, closing only lets go of the pick and gives true. With none there is
        // no layer to close.
        if (Picked is null) return false;
        selOid = 0;
        PaintSoon();
        return true;
    }

    protected override void Closed()
    {
        base.Closed();
        reader.Close();
        buying.Forget();
        SelvanePlayerShop.Instance?.LookAway();
        // With 0 here, Open leads to the player's own stall again.
        browseOid = 0;
        preview = null;
        (soldOut, boughtOut) = (false, false);
        readOpen = false;
        QelInventoryWindow.StallBeside(false);
    }

    protected override void Paint()
    {
        // Comes before the painters, which read the wares from here.
        wares = soldOut ? [] : View.Wares;
        if (Picked is null) selOid = 0;
        PaintHead();
        PaintChips();
        PaintShelf();
        PaintPick();
        // The two fixed currencies come first, then those the wares are priced in; ids of 0 or
        // less are left out. The chips are keyed by id, so doubles must go: wares priced in Verida
        // and in a third currency make three chips.
        int[] currencies = [VeridaId, DovozId, .. wares.Select(ware => ware.currencyId).Where(id => id > 0)];
        purse.Show(currencies.Distinct().Select(id => new Coins.Chip(id, View.CurrencyAmount(id), View.Unit(id))));
    }

    /// <param name="wasAskedFor">A list that comes of a bargain leaves in front what the player has opened since.</param>
    void ShowStall(long oid, bool wasAskedFor = true)
    {
        // Must compare before browseOid is overwritten. An update of the same stall keeps the
        // purchase under way and the shelf as it is.
        if (IsOpen && oid != browseOid)
        {
            buying.Forget();
            ResetShelf();
        }
        browseOid = oid;
        (soldOut, boughtOut) = (false, false);
        if (IsOpen && !wasAskedFor) PaintSoon();
        else SetOpen(true);
    }

    /// <summary>The player's own stalls are for <see cref="StallHost"/>.</summary>
    void OnShopUpdate()
    {
        var oid = live.ShopOid;
        // Leaves what is on show untouched when no stall is named or the stall is the player's
        // own.
        if (oid == 0 || QelVendState.ExpectingMine || QelVendState.IsMine(oid)) return;
        preview = null;
        ShowStall(oid, SelvanePlayerShop.Instance is { WaresWereAskedFor: true });
        HearFromStall();
    }

    void OnShopEmptied()
    {
        // A ShopOid of 0 is taken to mean the stall on show; any other must match browseOid, or
        // the event is about another stall. A preview cannot be emptied.
        if (!IsOpen || preview is not null || live.ShopOid != 0 && live.ShopOid != browseOid) return;
        soldOut = true;
        boughtOut = buying.About is not null;
        Say(boughtOut ? AllSold : NothingHere);
        HearFromStall();
        PaintSoon();
    }

    void PaintHead()
    {
        var found = View.FindSeller(browseOid);
        var seller = StallSign.Clean(found.Seller);
        var sign = StallSign.Clean(found.Sign);
        var isOwn = preview is not null;
        var isKnown = seller.Length > 0;
        var capitals = seller.ToUpperInvariant();
        // Wares with none left do not count. If no other remains this is null, and st_worth stays
        // blank.
        var cheapest = wares.Where(ware => ware.count > 0).MinBy(ware => ware.cost);

        Set("st_title", isKnown ? $"{RichText.Escape(capitals)}'S STALL" : isOwn ? "YOUR STALL" : "A PLAYER'S STALL");
        Set("st_kind", isOwn ? "PREVIEW" : "PLAYER STALL");
        Piece("st_kind").Classes.Set("ct__kind--preview", isOwn);
        if (sign.Length > 0) SetVerbatim("st_sign", $"“{sign}”");
        else SetPlain("st_sign", isKnown ? $"{seller}'s stall" : "A player's stall");
        SetPlain("st_seller", isKnown ? $"KEPT BY {capitals}" : isOwn ? "KEPT BY YOU" : "THE KEEPER IS OUT OF SIGHT");
        SetVerbatim("st_initial", InitialOf(isKnown ? capitals : isOwn && sign.Length > 0 ? sign : "?"));
        Set("st_count", wares.Count == 0 && boughtOut ? "SOLD OUT" : InWords.Counted(wares.Count, "WARE"));
        SetPlain("st_worth", cheapest is null ? "" : $"FROM {N(cheapest.cost)} {View.Unit(cheapest.currencyId)}");

        // Takes a whole rune, so a letter made of two chars is not cut in half. First throws on an
        // empty name, which is why the caller falls back to "?".
        static string InitialOf(string name) => name.EnumerateRunes().First().ToString();
    }
}
