/*
 * Sets out the light effects of the HUD on cards and pictures them, each station with a Showcase
 * of its own. The effects take their colours and shares as functions, so a value can be asked for
 * again whenever they paint. Since many of them move, some stations save two pictures a little
 * apart. The night flags, the desktop probe and the sweep switches are static state shared with
 * the effects, so they must be set before the pictures that depend on them.
 */
using Qel;
using static Qel.QelHudFx;

/// <summary>The light of the HUD and the windows, piece by piece.</summary>
static class LightStations
{
    static readonly Colour gold = Colour.Parse("#EECE78");

    /// <summary>
    /// The share of a cooldown still to run, with the seconds left. The two are not in proportion;
    /// they are chosen to show different looks, from over a minute (65) through a fraction of a
    /// second (0.3) to a finished cooldown (0, 0).
    /// </summary>
    static readonly (float Share, float Seconds)[] moments = [(1, 65), (0.75f, 12), (0.5f, 8), (0.25f, 3), (0.02f, 0.3f), (0, 0)];

    /// <summary>
    /// A method and not a field, so that the colour can be asked for anew and the drift is not
    /// frozen at its first value.
    /// </summary>
    static Colour Ember() => EmberDrift(0, 1);

    [Station(33, Scene = "Yard")]
    static async Task Every_effect_by_day_and_by_night(Tour tour)
    {
        var show = new Showcase();
        AddRings(show);
        AddPanels(show);
        AddBars(show);
        foreach (var hour in (string[])["day", "night"])
        {
            // One comparison sets both flags, so they cannot disagree between the two passes.
            LinearNight = LinearNightForce = hour == "night";
            await tour.Seconds(0.4);
            await tour.Save($"light-{hour}");
            // The second picture under the same light shows what has moved in the meantime.
            await tour.Seconds(0.8);
            await tour.Save($"light-{hour}-later");
        }
    }

    static void AddRings(Showcase show)
    {
        AttachSealRing(show.Add("Seal ring", "disc"), Ember, points: 4, reach: 24, ticks: 24, startDeg: 90, rimNight: true);
        AttachSealRing(show.Add("With its bloom", "disc"), Ember, points: 2, reach: 14, ticks: 36, glow: true);
        AttachRingGlow(show.Add("Ring glow", "disc"), Ember, reach: 16);
        AttachRunGlow(show.Add("Run glow", "disc"), Ember);
        AttachSlotDress(show.Add("Slot dress", "disc"), () => gold, thickness: 4, keyInset: 14, lobes: 3, period: 6, seg: 64);
        AttachRadialWedges(show.Add("Wedges", "stage"), () => 1, count: 8, () => gold.WithAlpha(0.22f));
    }

    static void AddPanels(Showcase show)
    {
        AttachOutlineGlow(show.Add("Outline glow", "panel"), Ember, reach: 14);
        AttachFrameSweep(show.Add("Frame sweep", "panel"), () => gold);
        // The wash and the vignette share this element, to show how they look one over the other.
        var lit = show.Add("Wash, vignette", "panel");
        AttachLinearWash(lit, () => EmberDrift(0, 0.5f), () => Colour.Parse("#3A3F8C"));
        AttachVignette(lit, () => Colour.Black.WithAlpha(0.8f), inset: 0.13f);
        AttachSoftPool(show.Add("Soft pool", "panel"), () => EmberDrift(0, 0.5f), aspect: 1.2f);
        var hearth = show.Add("Glow, embers", "panel");
        AttachRadialGlow(hearth, () => EmberDrift(0, 0.25f));
        AttachEmbers(hearth, () => 1, Ember);

        var chain = show.Add("Slot web", "panel");
        foreach (var (name, left, top) in new[] { ("helm", 16, 16), ("ring", 272, 40), ("belt", 40, 172), ("boots", 256, 172) })
        {
            var slot = Showcase.Put(chain, "slot");
            slot.Classes.Add("k-well");
            // The web finds its slots by these names, so they must match the pairs given to
            // AttachSlotWeb below.
            slot.Name = name;
            slot.Style.Left = left;
            slot.Style.Top = top;
        }
        // The pulse is held at 0.5, so it does not change with the moment of the picture.
        AttachSlotWeb(chain, [("helm", "ring"), ("ring", "belt"), ("belt", "boots")], () => EmberDrift(0, 0.5f), pulse01: () => 0.5f);
    }

    static void AddBars(Showcase show)
    {
        var life = Fill(show.Add("Gloss, tip glow", "bar"));
        AddGloss(life);
        // Attached to the fill and not to the whole bar, so the glow sits where the fill ends.
        AttachTipGlow(life, () => Colour.Parse("#FF8F6B"));
        var bar = show.Add("Bar edge", "bar");
        Fill(bar);
        AttachBarEdge(Showcase.Put(bar, "edge"), () => Colour.Parse("#FFB08F"));
        AttachDashSheen(show.Add("Dash sheen", "pill"), Ember, null, period: 0.9f);
        AttachDashGlow(show.Add("Dash glow", "dash"), Ember);
        // The same effect as on the card before, with its condition false, to show what is left
        // when it is off.
        AttachDashGlow(show.Add("Dash glow, off", "dash"), Ember, () => false);
        AttachSignalArcs(show.Add("Signal", "signal"), () => 2, () => Colour.Parse("#96D678"), () => true);

        static Element Fill(Element bar)
        {
            var fill = Showcase.Put(bar, "fill");
            // Filled to 0.7, so that the end of the fill lies inside the bar and its effects can
            // be seen.
            new QelFill(fill).Set(0.7f);
            return fill;
        }
    }

    [Station(34, Scene = "Yard")]
    static async Task Cooldowns_round_and_square(Tour tour)
    {
        var show = new Showcase();
        async Task Save(string picture, params (string Name, bool Timer)[] rows)
        {
            // The cards are built afresh for every picture, because Skill chooses its shape when a
            // slot is made. The switches must therefore be changed before Save is called, not
            // after.
            show.Clear();
            foreach (var (name, timer) in rows)
            {
                foreach (var (share, seconds) in moments)
                {
                    // A square slot needs both a timer row and desktop mode; the other rows stay
                    // round.
                    var slot = show.Add($"{name} {share}", Skill(square: timer && QelDesktopMode.On));
                    // Share and seconds are new variables on each pass of the loop, so every slot
                    // keeps its own moment.
                    AttachCooldownSweep(slot, () => share, numerals: true, secondsLeft: () => seconds, ondara: timer);
                }
            }
            await tour.Seconds(0.2);
            await tour.Save(picture);
        }

        await Save("cooldowns-round", ("Timer", true), ("Veil", false));
        // Turned on for the square picture only and off again after it, so that the older looks
        // are drawn round.
        QelDesktopMode.ProbeDesktop = true;
        await Save("cooldowns-square", ("Timer", true));
        QelDesktopMode.ProbeDesktop = false;
        // With both switches off the sweep falls back to its older looks, which the next picture
        // records.
        QuietSweep = false;
        OndaraRadial = false;
        await Save("cooldowns-older-looks", ("Stepped", true), ("Hand", false));
    }

    static Element Skill(bool square)
    {
        var slot = Layout.Need("kit/skill").CreateOne();
        slot.Find<Icon>("icon")!.Source = "relief/fire/Fire";
        slot.Find("key")!.Displayed = false;
        // The round light would not fit the square slot, which gets a plate as its background
        // instead.
        slot.Find("light")!.Displayed = !square;
        if (square) slot.Style.BackgroundImage = Resources.Load<Picture>("kit/plate-5");
        return slot;
    }

    [Station(35, Scene = "Yard")]
    static async Task Flares_sparkles_motes_and_a_shimmer(Tour tour)
    {
        var show = new Showcase(wide: true);
        string[] arts = [QelUIFx.Star, QelUIFx.Rays, QelUIFx.Ring, QelUIFx.Soft];
        // The card's title is the art's name without its four-letter prefix, so each name must
        // begin with it.
        var prizes = Array.ConvertAll(arts, art =>
            show.Add(art["fxp_".Length..], new Icon("relief/gilt/TreasureChest") { Classes = { "ga__icon" } }));
        var sparkling = show.Add("Sparkle", "panel");
        QelUIFx.Motes(show.Add("Motes", "stage"), 24, gold.WithAlpha(0.6f), slowest: 12, fastest: 6);
        var button = show.Add("Shimmer", new Button("Open the chest") { Classes = { "k-b" } });
        // Gives the cards a layout, and so a size, before the effects are started on them.
        await tour.Frames(2);

        // Zip pairs each chest with the art its card was named after. The flares, sparkles and
        // shimmer start together, so the two pictures below show them at about 0.4 and 1.2
        // seconds; the second is past the 900 ms over which the sparkles are spread.
        foreach (var (prize, art) in prizes.Zip(arts)) QelUIFx.Flare(prize, art, behind: false, gold, 2.4f, 120, 340, 1000, spin: 30);
        QelUIFx.Sparkle(sparkling, 14, gold, size: 0.25f, spreadMs: 900);
        QelUIFx.Shimmer(button, on: true);
        await tour.Seconds(0.4);
        await tour.Save("sprites");
        await tour.Seconds(0.8);
        await tour.Save("sprites-fading");
    }

    [Station(36, Scene = "Yard")]
    static async Task Carved_levels(Tour tour)
    {
        var show = new Showcase(wide: true);
        var source = new SceneObject("Numeral");
        // One numeral holds the height, gap and glyphs for all the seals. It has to be given its
        // glyphs before the loop hands its object to each QelCarvedGlyphs.
        var numeral = source.Add<QelCarvedNumeral>(made =>
        {
            made.capHeight = 56;
            made.gap = 3;
            made.inlinePrefix = true;
        });
        numeral.TakeKitGlyphs();
        // Numbers of one, two and three digits, on both sides of a hundred, to show how each width
        // sits in the same seal.
        foreach (var level in (int[])[7, 42, 99, 102, 10, 58, 63, 119])
        {
            SplitLevel(level, out var display, out var prestige);
            // An ordinary level names the plain class twice, which adds nothing; only a prestige
            // level gets the gold one.
            var seal = show.Add(QelLevel.Word(level), new Element { Classes = { "k-seal", prestige ? "k-seal--gold" : "k-seal" } });
            seal.Style.Width = seal.Style.Height = 280;
            new QelCarvedGlyphs(seal, source).Set(display, prestige);
        }
        await tour.Seconds(0.2);
        await tour.Save("carved-levels");
    }
}
