/*
 * Turns the featured panel through its first wares by a timer. BuildHero ties its clicks to the
 * ware at heroIdx, StartHero resets place and time and starts the timer, and TickHero moves on and
 * repaints. StartHero itself paints nothing.
 */
using static Qel.KitElements;

namespace Qel;

// The layout's panel that turns through the first featured wares. It is kept current, and the style sheet decides whether it is seen.
public sealed partial class QelBazaarWindow
{
    /// <summary>
    /// The time is checked every 250 ms, so a turn comes somewhat after its 5000 ms are over.
    /// </summary>
    const int HeroEveryMs = 5000, HeroCheckMs = 250, MostHeroPlaces = 3;

    int heroIdx;
    long heroAt;

    int HeroPlaces => Math.Min(featured.Count, MostHeroPlaces);

    static long NowMs() => (long)(Clock.RealTime * 1000);

    /// <summary>
    /// Null when nothing is featured; Select, AskBuy and PaintHero each accept that.
    /// </summary>
    public Ware? HeroWare() => featured.ElementAtOrDefault(heroIdx);

    void BuildHero(Wiring wiring)
    {
        wiring.Tap(Piece("bz_hero"), () => Select(HeroWare()));
        wiring.Click(Piece("bz_hero_go"), () => AskBuy(HeroWare()));
        QelUIFx.Motes(Piece("bz_hero_glow"), 10, new(1, 0.86f, 0.58f, 0.18f), slowest: 22, fastest: 42);
    }

    void StartHero(Wiring wiring)
    {
        heroIdx = 0;
        heroAt = NowMs();
        wiring.Every(Root, HeroCheckMs, TickHero);
    }

    void TickHero()
    {
        // Waiting does not move heroAt, so a turn that fell due behind a dialogue comes at the
        // first check after it.
        if (tab != SFeat || HeroPlaces < 2 || AskOpen || NowMs() - heroAt < HeroEveryMs) return;
        // With three places it goes 0, 1, 2 and back to 0.
        heroIdx = (heroIdx + 1) % HeroPlaces;
        heroAt = NowMs();
        PaintHero();
    }

    void PaintHero()
    {
        if (HeroWare() is not { src: var product } ware) return;
        Badge(Piece<Label>("bz_hero_badge"), BadgeOf(product));
        SetBg(Piece("bz_hero_ico"), () => IconOf(ware));
        SetPlain("bz_hero_kind", KindLine(ware));
        SetPlain("bz_hero_name", product.name!);
        SetPlain("bz_hero_blurb", Either(product.blurb, PayLine));
        SetPlain("bz_hero_inside", Inside(product, 4) is { Length: > 0 } inside ? "INSIDE" + Dot + inside : "");
        Set("bz_hero_price", Php(product.php));
        Set("bz_hero_old", OldPriceOf(product));
        Show("bz_hero_old_line", IsOnSale(product));

        var ends = Piece<Label>("bz_hero_ends");
        ends.Classes.Set("bz__heroends--on", Counts(product));
        if (Counts(product)) CountDown(ends, product.endsAt);
        Piece("bz_hero_dots").Refill(Enumerable.Range(0, HeroPlaces).Select(place => Group("bz__dot").With("bz__dot--on", place == heroIdx)));

        var sheen = Piece("bz_hero_sheen");
        sheen.Classes.Remove("bz__herosheen--run");
        // The class has to be gone for a moment for its animation to run again; put back at once,
        // it would count as unchanged.
        sheen.Schedule.Once(() => sheen.Classes.Add("bz__herosheen--run"), 30);
    }
}
