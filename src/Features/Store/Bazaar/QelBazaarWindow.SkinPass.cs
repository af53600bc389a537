/*
 * Paints the wardrobe's skin pass page: a card with the stage, the price and the one button that
 * fits the state of the pass, beside a grid of the season's skins. Tapping a tile sets skinShown
 * and asks for a repaint, which puts that skin on the turntable; it chooses nothing, since the
 * pick itself is made in the picker. The turntable is shared with the look layer, so this page
 * leaves it alone while that layer is open.
 */
using static Qel.KitElements;
using Pack = Qel.QelStarterPacks.Pack;

namespace Qel;

// The skin pass's page in the wardrobe: one skin on the stage, and all of the season to choose from.
public sealed partial class QelBazaarWindow
{
    const string SkinChip = "SKIN PASS";
    const string SkinButton = "rw-cta bzk__go", GoldSkinButton = SkinButton + " bzs__go--gold", OwnedPass = "bzk__price bzk__price--own";

    static string SkinPassNote =>
        (QelShopCheckout.Practice ? QelShopCheckout.PracticeNote : "Pay in game with PayPal, card, GCash or Maya.") + " One per character.";

    /// <summary>
    /// The item on the stage, or 0 until the first choices are known.
    /// </summary>
    int skinShown;
    /// <summary>The edition of the book for which this visit has asked which skins fit.</summary>
    int? fitsAskedOf;

    /// <summary>
    /// PaintSkinPass takes the pack for granted, so this has to hold before it is called.
    /// </summary>
    bool SkinPassOn => tab == SWardrobe && ChipOf(tab) == SkinChip && SkinPack is not null;

    static string SkinName(int item) => NameOf(item).Replace("[SKIN] ", "");

    void PaintSkinPass()
    {
        var pack = SkinPack!;
        var choices = QelStarterPacks.ChoicesOf(pack.id);
        // Asks at most once for each edition of the book, and not at all if any choice is already
        // answered. The edition is noted before asking, so repaints that come while the answer is
        // on its way don't ask again.
        if (!HasMockSource && fitsAskedOf != QelStarterPacks.BookRev && !choices.Exists(IsAnswered))
        {
            fitsAskedOf = QelStarterPacks.BookRev;
            QelStarterPacks.AskPicks(pack.id);
        }
        // Starts with the first skin of the season. Later repaints keep what the player tapped.
        if (skinShown == 0 && choices is [var first, ..]) skinShown = first.item;

        gridHost.Add(Group("bzk__row", SkinCard(pack, choices.Count), Group("bzk__right",
            Group("bzk__caprow k-caprow",
                Group("k-dia"),
                Words("CHOOSE ONE", "bzk__cap k-cap"),
                Words("Gold = your character can use it. Tap a skin to turn it on the stage.", "bzk__capsub")),
            Group("bzk__grid",
                choices.Count > 0 ? choices.Select(choice => SkinTile(choice, pack)) : [Words("Loading the season's skins...", "bzs__text")]))));

        // The look layer has the stage for as long as it is open.
        if (LookOpen) return;
        // A skin without a model frees the turntable, so the one shown before does not stay on the
        // stage.
        if (LookOf(skinShown) is { } look) turntable.StageLook(look);
        else turntable.Release();
    }

    Element SkinCard(Pack pack, int skins)
    {
        // The bonus comes with activation, so an active pack shows it as claimed.
        var state = pack.active ? QelStarterPacks.Claimed : PlainReward;
        var bonus = AtOnce(pack).Select(reward => RewardWell(reward, state, "bzs__w bzs__w--s")).ToArray();
        var lede = $"Choose one {SeasonWord(pack)} skin for your weapon from {skins}. "
            + "Use the pass from your bag, pick, and the skin arrives in your mail. The pass itself can be traded.";
        return Group("bzk__card k-card",
            Words($"SKIN PASS{Dot}SEASON ONE", "bzk__kick"),
            Words(Capitals(pack.name), "bzk__title"),
            SkinStage(),
            Words(Src.Item(skinShown) is null ? "" : Capitals(SkinName(skinShown)), "bzk__shown"),
            SkinBar(pack),
            Words(SkinPassNote, "bzk__note"),
            Words(lede, "bzk__lede"),
            bonus.Length > 0 ? Group("bzk__bonus", [Words("PLUS, AT ONCE", "bzs__sect"), .. bonus]) : null);
    }

    Element SkinStage()
    {
        var face = Well(Src.Item(skinShown), 1, "bzk__face");
        return Group("bzk__stage",
            face,
            LookOpen ? null : turntable.HangSeat(face),
            Words("DRAG TO TURN", "bzk__hint"),
            LookOf(skinShown) is null ? null : Verb("FULL VIEW", "bzv__pill bzk__full", Ticking(() => OpenLookItem(skinShown, SkinName(skinShown)))));
    }

    Element SkinBar(Pack pack)
    {
        // The first match wins, and an active pack goes before passes in the bag: with one active,
        // no pick made and two more held, the button still says CHOOSE YOUR SKIN. After the pick
        // it has no action. The price and BUY PASS remain for a player with neither.
        var (state, button) = pack switch
        {
            { active: true, pick: 0 } => (Words("Active", OwnedPass), Verb("CHOOSE YOUR SKIN", GoldSkinButton, () => OpenPicker(pack.id))),
            { active: true } => (Words($"Yours: {SkinName(pack.pick)}", OwnedPass), Verb("CHOSEN", SkinButton, null)),
            { held: > 0 } => (Words($"In your bag x{pack.held}", OwnedPass), Verb("ACTIVATE", GoldSkinButton, () => AskActivate(pack))),
            _ => (Words(PassPrice(pack), "bzk__price"), Verb("BUY PASS", GoldSkinButton, () => BuyPass(pack))),
        };
        return Group("bzk__bar", state, Spacer(), button);
    }

    Element SkinTile(QelStarterPacks.Choice choice, Pack pack)
    {
        var item = Src.Item(choice.item);
        // The season is already named on the card, so with the season word "Starlight" the item
        // "[SKIN] Starlight Bow" is labelled "Bow".
        var name = WithoutPrefix(SkinName(choice.item), SeasonWord(pack) + " ");
        var tile = Group("bzk__tile k-card",
            Well(item, 1, "bzk__tilewell"), Words(Capitals(name), "bzk__tilename"), Words(item?.subType, "bzk__tilekind"));
        // The gold mark needs a positive answer, so tiles stay plain until the server replies.
        // Those that don't fit can still be tapped and viewed.
        return tile
            .With("bzk__tile--fit", Fits(choice))
            .With("bzk__tile--on", choice.item == skinShown)
            .OnClick(Ticking(() =>
            {
                skinShown = choice.item;
                PaintSoon();
            }));
    }

    /// <summary>
    /// Text that doesn't begin with the prefix comes back unchanged.
    /// </summary>
    static string WithoutPrefix(string text, string prefix) =>
        text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) ? text[prefix.Length..] : text;
}
