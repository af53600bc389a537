/*
 * Shows a ware's look in 3D on a layer above the store. OpenLook builds a card with a seat for the
 * turntable, shows the layer and stages the look; CloseLook hides it and releases the turntable.
 * BuildLook has to come first, since it finds the layer that LookOpen and the others use.
 */
using static Qel.KitElements;

namespace Qel;

// The look: a cosmetic in 3D, on a layer over the store.
public sealed partial class QelBazaarWindow
{
    LookTurntable turntable = null!;
    Element lookLayer = null!;

    public bool LookOpen => lookLayer.Displayed;

    void BuildLook(Wiring wiring)
    {
        // A window that is built anew keeps its stage.
        turntable ??= new(Object);
        lookLayer = DimLayer(wiring, "bzv_layer", CloseLook);
    }

    /// <summary>A layer that begins hidden, and that a click beside its card closes.</summary>
    Element DimLayer(Wiring wiring, string name, Action close)
    {
        var layer = Piece(name);
        layer.Displayed = false;
        wiring.On<Click>(layer, click =>
        {
            // Clicks inside the card rise to the layer too, but with an inner element as their
            // target.
            if (click.Target == layer) close();
        });
        return layer;
    }

    /// <summary>
    /// The kinds are those of the looks table; one that is not listed here still opens, as PREVIEW.
    /// </summary>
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

    Button LookPill(Ware ware) => Verb("3D", "bzv__pill", Ticking(() => OpenLook(ware)));

    /// <summary>For a skin of the pass, which is no product and has no price.</summary>
    void OpenLookItem(int item, string name) => OpenLook(WareOf(ProductFor(item, name, blurb: null)));

    void OpenLook(Ware? ware)
    {
        // Does nothing for a ware without a look, so callers need not check first.
        if (ware is null || LookOf(ware.src.sku) is not { } look) return;
        var face = Well(ware.item, 1, "bzv__face");
        var stage = Group("bzv__stage", face, turntable.HangSeat(face), Words(LookWords(look.kind), "bzv__kick"), Words("DRAG TO TURN", "bzv__hint"));
        var card = Group("bzv__card", Group("bzv__scene", Group("bzv__fade")), stage.With("bzv__stage--wide", look.kind == "mount"), LookSide(ware));
        // The card has to catch clicks on its own bare parts, or they would land on the layer and
        // close it.
        card.IgnoresPointer = false;
        lookLayer.Refill(card);
        lookLayer.Displayed = true;
        card.PlayIn("bz__rise");
        // Comes last, when the seat hangs in a layer that is displayed.
        turntable.StageLook(look);
    }

    /// <summary>
    /// A skin from OpenLookItem has php 0, as ProductFor sets no price, and so gets the note about
    /// the pass where others get price and BUY.
    /// </summary>
    Element LookSide(Ware ware) => Group("bzv__side",
    [
        Verb("X", "rw-btn rw-btn--danger bzv__x", Ticking(CloseLook)),
        Words(GroupOfWare(ware), "bzv__group"),
        Words(Capitals(ware.src.name), "bzv__name"),
        WordsIfAny(BlurbOf(ware), "bzv__blurb"),
        Spacer(),
        .. ware.src.php < 1 ? [Words("One of the choices of the Skin Pass.", "bzv__note")] : LookOffer(ware),
    ]);

    Element?[] LookOffer(Ware ware) =>
    [
        IsOnSale(ware.src) ? Group("bz__cardold", Words(OldPriceOf(ware.src), "bz__old bzv__old"), Group("bz__oldline")) : null,
        Words(PriceOf(ware), "bzv__price"),
        Verb("BUY", "rw-cta bzv__buy", () =>
        {
            // Closed first, so that the layer does not lie over the checkout and the turntable is
            // free.
            CloseLook();
            AskBuy(ware);
        }),
        Words(PayLine, "bzv__note"),
    ];

    void CloseLook()
    {
        lookLayer.Displayed = false;
        // Has to come before the repaint, which stages the skin page's own look on the same
        // turntable.
        turntable.Release();
        // That page hangs a seat of its own again.
        if (SkinPassOn) PaintSoon();
    }
}
