/*
 * Rotates a panel through at most three featured wares and keeps its texts current. Start resets
 * the place and the timer, TickHero moves on when the time is up and repaints, and TickClock
 * refreshes only the countdown. These share heroIdx, an index into the live Featured list, so the
 * ware is looked up anew at each use, also when the panel or its buy button is pressed.
 */
using static Qel.KitElements;
using static Qel.WareTexts;
using static Qel.WareWells;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>
/// The layout's panel that turns through the first featured wares. It is kept current, and the style sheet decides whether it is seen.
/// </summary>
sealed class FeaturedHero
{
    const int HeroEveryMs = 5000, MostHeroPlaces = 3;

    readonly Element panel;
    readonly WareShelves shelves;
    int heroIdx;
    /// <summary>
    /// The time in milliseconds, on the NowMs scale, at which the present ware came up.
    /// </summary>
    long heroAt;

    public FeaturedHero(Wiring wiring, Element panel, WareShelves shelves, Action<StoreWare?> select, Action<StoreWare?> buy)
    {
        this.panel = panel;
        this.shelves = shelves;
        wiring.Tap(panel, () => select(HeroWare()));
        wiring.Click(panel.Need("bz_hero_go"), () => buy(HeroWare()));
        QelUIFx.Motes(panel.Need("bz_hero_glow"), 10, new(1, 0.86f, 0.58f, 0.18f), slowest: 22, fastest: 42);
    }

    int HeroPlaces => Math.Min(shelves.Featured.Count, MostHeroPlaces);

    static long NowMs() => (long)(Clock.RealTime * 1000);

    /// <summary>
    /// Null when the list is empty or has shrunk below heroIdx; callers must allow for that.
    /// </summary>
    public StoreWare? HeroWare() => shelves.Featured.ElementAtOrDefault(heroIdx);

    /// <summary>Begins with the first ware.</summary>
    public void Start()
    {
        heroIdx = 0;
        heroAt = NowMs();
        QelWindowGround.Paint(panel.Need("bzz_hero_art"), QelBazaarWindow.HeroPainting, image: 1);
    }

    /// <summary>Turns to the next ware when the present one has had its time.</summary>
    public void TickHero()
    {
        // A single ware never turns. With three places, index 2 goes on to (2 + 1) % 3 = 0; if the
        // list has shrunk to two, the modulo brings it to 1.
        if (HeroPlaces < 2 || NowMs() - heroAt < HeroEveryMs) return;
        heroIdx = (heroIdx + 1) % HeroPlaces;
        heroAt = NowMs();
        Paint();
    }

    public void TickClock()
    {
        // Only wares that count down get their label rewritten; for others Paint switches off the
        // label's class, and the old text stays.
        if (HeroWare() is { src: var product } && WareCatalogue.Counts(product))
            panel.Need<Label>("bz_hero_ends").Text = Left(product.endsAt, longForm: false);
    }

    public void Paint()
    {
        // With no ware the panel keeps what it last showed.
        if (HeroWare() is not { src: var product } ware) return;
        Badge(panel.Need<Label>("bz_hero_badge"), BadgeOf(product));
        SetBg(panel.Need("bz_hero_ico"), () => IconOf(ware));
        panel.SetPlain("bz_hero_kind", KindLine(ware));
        panel.SetPlain("bz_hero_name", product.name!);
        panel.SetPlain("bz_hero_blurb", Either(product.blurb, PayLine));
        panel.SetPlain("bz_hero_inside", Inside(product, 4) is { Length: > 0 } inside ? "INSIDE" + Dot + inside : "");
        panel.Need<Label>("bz_hero_price").Text = Php(product.php);
        panel.Need<Label>("bz_hero_old").Text = OldPriceOf(product);
        panel.Need("bz_hero_old_line").Displayed = IsOnSale(product);
        panel.Need("bz_hero_ends").Classes.Set("bz__heroends--on", WareCatalogue.Counts(product));
        TickClock();
        panel.Need("bz_hero_dots").Refill(
            Enumerable.Range(0, HeroPlaces).Select(place => Group("bz__dot").With("bz__dot--on", place == heroIdx)));

        var sheen = panel.Need("bz_hero_sheen");
        sheen.Classes.Remove("bz__herosheen--run");
        // The class is taken off and put back 30 ms later, so that the removal takes effect and
        // the sheen can run afresh on each paint.
        sheen.Schedule.Once(() => sheen.Classes.Add("bz__herosheen--run"), 30);
    }
}
