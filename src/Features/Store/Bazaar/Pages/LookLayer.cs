/*
 * Shows one ware's cosmetic on a layer that is refilled at each opening, with its texts and buy
 * button beside a model that turns. OpenSkin wraps a bare item as a ware and then takes the same
 * way as OpenLook. The model belongs to the turntable, which is handed in: opening hangs a seat on
 * it and stages the look, closing releases it and tells the page below through the closed
 * callback. The layer's Displayed flag is the only record of being open.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareTexts;
using static Qel.WareWells;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The look: a cosmetic in 3D, on a layer over the store.</summary>
sealed class LookLayer
{
    readonly Element layer;
    readonly LookTurntable turntable;
    readonly Action<StoreWare> buy;
    readonly Action closed;

    /// <param name="layer">The layout's empty one.</param>
    /// <param name="closed">The turntable is free for the page below.</param>
    public LookLayer(Wiring wiring, Element layer, LookTurntable turntable, Action<StoreWare> buy, Action closed)
    {
        this.layer = layer;
        this.turntable = turntable;
        this.buy = buy;
        this.closed = closed;
        layer.Displayed = false;
        wiring.ClickBeside(layer, CloseLook);
    }

    public bool IsOpen => layer.Displayed;

    static string LookWords(string kind) => kind switch
    {
        "face" => "FACE AVATAR  ·  WORN ON YOUR TRIBE",
        "wings" => "WINGS  ·  WORN ON YOUR TRIBE",
        "head" => "HEAD AVATAR  ·  WORN ON YOUR TRIBE",
        "facespec" => "FACE  ·  ON YOUR TRIBE",
        "pet" => "PET",
        "mount" => "MOUNT",
        "weapon" => "WEAPON SKIN",
        "costume" => "COSTUME  ·  WORN ON YOUR TRIBE",
        _ => "PREVIEW",
    };

    /// <summary>For a skin of the pass, which is no product and has no price.</summary>
    public void OpenSkin(int item) => OpenLook(WareCatalogue.WareOf(WareCatalogue.ProductFor(item, SkinName(item), blurb: null)));

    /// <summary>Stays closed for a ware without a look.</summary>
    public void OpenLook(StoreWare? ware)
    {
        // The look is found before anything is touched, so a refused ware leaves the layer and the
        // turntable as they were.
        if (ware is null || WareLooks.LookOf(ware.src.sku) is not { } look) return;
        var face = Well(ware.item, 1, "bzv__face");
        var stage = Group("bzv__stage",
            face, turntable.HangSeat(face), Words(LookWords(look.kind), "bzv__kick"), Words("DRAG TO TURN", "bzv__hint"));
        var card = Group("k-framed bzv__card",
            Group("bzv__scene", Group("bzv__fade")), stage.With("bzv__stage--wide", look.kind == "mount"), LookSide(ware));
        card.IgnoresPointer = false;
        layer.Refill(card);
        layer.Displayed = true;
        card.PlayIn("bz__rise");
        // Comes after HangSeat above, because the turntable paints into the seat that was hung
        // last. A seat without a size yet is measured when its geometry changes.
        turntable.StageLook(look);
    }

    /// <summary>
    /// A ware with php below 1 cannot be bought here, so a note stands where the price and BUY
    /// would be.
    /// </summary>
    Element LookSide(StoreWare ware) => Group("bzv__side",
    [
        Verb("X", "rw-btn rw-btn--danger bzv__x", Ticking(CloseLook)),
        Words(WareGroups.GroupOfWare(ware), "bzv__group"),
        Words(Capitals(ware.src.name), "bzv__name"),
        WordsIfAny(BlurbOf(ware), "bzv__blurb"),
        Spacer(),
        .. ware.src.php < 1 ? [Words("One of the choices of the Skin Pass.", "bzv__note")] : LookOffer(ware),
    ]);

    Element?[] LookOffer(StoreWare ware) =>
    [
        IsOnSale(ware.src) ? Group("bz__cardold", Words(OldPriceOf(ware.src), "bz__old bzv__old"), Group("bz__oldline")) : null,
        Words(PriceOf(ware), "bzv__price"),
        Verb("BUY", "rw-cta bzv__buy", () =>
        {
            // Closing comes first, so the turntable is released and the page below has been told
            // before buy runs.
            CloseLook();
            buy(ware);
        }),
        Words(PayLine, "bzv__note"),
    ];

    public void CloseLook()
    {
        // By the time closed runs, IsOpen is false and the turntable is free. Releasing after the
        // callback would drop a seat that the page had just hung in it.
        layer.Displayed = false;
        turntable.Release();
        closed();
    }
}
