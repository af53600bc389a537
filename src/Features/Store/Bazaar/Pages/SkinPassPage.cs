/*
 * Builds the page of the skin pass from the choices of its pack, and stages the look of whichever
 * skin was clicked. PaintSkinPass is the way in: SkinCard, SkinStage and SkinBar make the left
 * side, SkinTile the grid on the right. They share skinShown, which a tile sets before it asks for
 * a repaint, and which the stage, the name and the turntable then read. The seat has to hang
 * before the look is staged, so the page is built first and the turntable comes last.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareTexts;
using static Qel.WareWells;
using Pack = Qel.QelStarterPacks.Pack;

namespace Qel;

/// <summary>The skin pass's page in the wardrobe: one skin on the stage, and all of the season to choose from.</summary>
/// <param name="look">Has the stage for as long as it is open.</param>
sealed class SkinPassPage(
    WareShelves shelves, PackPicker picker, LookLayer look, LookTurntable turntable, Action<Pack> buyPass, Action repaint)
{
    const string SkinButton = "rw-cta bzk__go", GoldSkinButton = SkinButton + " bzs__go--gold", OwnedPass = "bzk__price bzk__price--own";

    /// <summary>
    /// The parentheses let the closing sentence follow either note; without them only the payment
    /// note would carry it.
    /// </summary>
    static string SkinPassNote =>
        (QelShopCheckout.Practice ? QelShopCheckout.PracticeNote : "Pay in game with PayPal, card, GCash or Maya.") + " One per character.";

    /// <summary>
    /// The item id of the skin on the stage, or 0 before there is one. Start leaves it alone, so a
    /// new visit shows the same skin again.
    /// </summary>
    int skinShown;
    /// <summary>The edition of the book for which this visit has asked which skins fit.</summary>
    int? fitsAskedOf;

    /// <summary>The player has opened the store anew.</summary>
    public void Start() => fitsAskedOf = null;

    /// <summary>
    /// Adds to the host without emptying it, so a repaint needs a host that has been cleared.
    /// </summary>
    public void PaintSkinPass(Element host, Pack pack)
    {
        var choices = QelStarterPacks.ChoicesOf(pack.id);
        // Asks once for each edition, and only while no choice has its answer. If the edition is
        // 7, the first paint asks and notes 7, further paints at 7 stay quiet, and edition 8 may
        // ask again.
        if (QelBazaarWindow.MockSource is null && fitsAskedOf != QelStarterPacks.BookRev && !choices.Exists(PackPicker.IsAnswered))
        {
            fitsAskedOf = QelStarterPacks.BookRev;
            QelStarterPacks.AskPicks(pack.id);
        }
        // With no choices yet this stays 0, so the first paint that has some still picks the
        // first.
        if (skinShown == 0 && choices is [var first, ..]) skinShown = first.item;

        IEnumerable<Element> tiles = choices.Count > 0
            ? choices.Select(choice => SkinTile(choice, pack))
            : [Words("Loading the season's skins...", "bzs__text")];
        host.Add(Group("bzk__row", SkinCard(pack, choices.Count), Group("bzk__right",
            Group("bzk__caprow k-caprow",
                Group("k-dia"),
                Words("CHOOSE ONE", "bzk__cap k-cap"),
                Words("Gold = your character can use it. Tap a skin to turn it on the stage.", "bzk__capsub")),
            Group("bzk__grid", tiles))));

        // The open layer has the turntable, and SkinStage has hung no seat here; staging now would
        // take the look away from it.
        if (look.IsOpen) return;
        if (WareLooks.LookOf(skinShown) is { } shown) turntable.StageLook(shown);
        else turntable.Release();
    }

    Element SkinCard(Pack pack, int skins)
    {
        // Once the pass is active its immediate rewards are drawn as claimed, before it as plain
        // ones.
        var state = pack.active ? QelStarterPacks.Claimed : PlainReward;
        var bonus = AtOnce(pack).Select(reward => RewardWell(reward, state, "bzs__w bzs__w--s")).ToArray();
        var lede = $"Choose one {SeasonWord(pack)} skin for your weapon from {skins}. "
            + "Use the pass from your bag, pick, and the skin arrives in your mail. The pass itself can be traded.";
        return Group("bzk__card k-card",
            Words($"SKIN PASS{Dot}SEASON ONE", "bzk__kick"),
            Words(Capitals(pack.name), "bzk__title"),
            SkinStage(),
            Words(QelBazaarWindow.Src.Item(skinShown) is null ? "" : Capitals(SkinName(skinShown)), "bzk__shown"),
            SkinBar(pack),
            Words(SkinPassNote, "bzk__note"),
            Words(lede, "bzk__lede"),
            bonus.Length > 0 ? Group("bzk__bonus", [Words("PLUS, AT ONCE", "bzs__sect"), .. bonus]) : null);
    }

    Element SkinStage()
    {
        // The well with the item's icon also goes to the turntable along with the seat. FULL VIEW
        // is left out for a skin without a look, as OpenSkin would have nothing to turn.
        var face = Well(QelBazaarWindow.Src.Item(skinShown), 1, "bzk__face");
        return Group("bzk__stage",
            face,
            look.IsOpen ? null : turntable.HangSeat(face),
            Words("DRAG TO TURN", "bzk__hint"),
            WareLooks.LookOf(skinShown) is null ? null : Verb("FULL VIEW", "bzv__pill bzk__full", Ticking(() => look.OpenSkin(skinShown))));
    }

    Element SkinBar(Pack pack)
    {
        // The first case that fits wins, so an active pass hides those in the bag: active with
        // pick 0 and held 2 offers CHOOSE YOUR SKIN, not ACTIVATE. Only a pass that is neither
        // active nor held shows its price.
        var (state, button) = pack switch
        {
            { active: true, pick: 0 } =>
                (Words("Active", OwnedPass), Verb("CHOOSE YOUR SKIN", GoldSkinButton, () => picker.OpenPicker(pack.id))),
            { active: true } => (Words($"Yours: {SkinName(pack.pick)}", OwnedPass), Verb("CHOSEN", SkinButton, null)),
            { held: > 0 } =>
                (Words($"In your bag x{pack.held}", OwnedPass), Verb("ACTIVATE", GoldSkinButton, () => picker.AskActivate(pack))),
            _ => (Words(shelves.PassPrice(pack), "bzk__price"), Verb("BUY PASS", GoldSkinButton, () => buyPass(pack))),
        };
        return Group("bzk__bar", state, Spacer(), button);
    }

    Element SkinTile(QelStarterPacks.Choice choice, Pack pack)
    {
        var item = QelBazaarWindow.Src.Item(choice.item);
        // The season's word is on the card already, so the tile's name goes without it.
        var name = WithoutPrefix(SkinName(choice.item), SeasonWord(pack) + " ");
        var tile = Group("bzk__tile k-card",
            Well(item, 1, "bzk__tilewell"), Words(Capitals(name), "bzk__tilename"), Words(item?.subType, "bzk__tilekind"));
        return tile
            .With("bzk__tile--fit", PackPicker.Fits(choice))
            .With("bzk__tile--on", choice.item == skinShown)
            .OnClick(Ticking(() =>
            {
                // Must be set before the repaint, which reads it for the marked tile, the name and
                // the stage.
                skinShown = choice.item;
                repaint();
            }));
    }
}
