namespace Qel;

/// <summary>How full the urn is: in words, on the gauge, and by the rings around it, which burn brighter and turn faster as it fills.</summary>
sealed class UrnFire
{
    /// <summary>The fill at which the rings burn at full strength.</summary>
    const float FullScale = 20_000;

    /// <summary>Seconds from red through blue to red.</summary>
    const double FurnaceCycle = 9;

    static readonly Colour FurnaceRed = new(0.95f, 0.3f, 0.22f), FurnaceBlue = new(0.36f, 0.56f, 1), UrnGold = new(0.93f, 0.81f, 0.47f);

    readonly NamedParts parts;
    readonly UrnOffer offer;
    readonly Element fxRunes, fxFlower, fxLotus, fxGlow;
    double fxLast = double.PositiveInfinity;

    /// <summary>1 when an offer has just been taken, fading to 0.</summary>
    float burst;

    public UrnFire(Element pane, UrnOffer offer)
    {
        parts = new(pane);
        this.offer = offer;
        fxRunes = Art("urn_fx_runes", "fxa_runering");
        fxFlower = Art("urn_fx_flower", "fxa_runeflower");
        fxLotus = Art("urn_fx_lotus", "fxa_lotus");
        fxGlow = Art("urn_fx_glow", "fxp_soft");

        Element Art(string layer, string picture)
        {
            parts[layer].Style.BackgroundImage = QelUIFx.Art(picture);
            return parts[layer];
        }
    }

    /// <param name="isAsking">An answer of the urn is waited for.</param>
    public void Paint(bool isAsking)
    {
        var pot = offer.Pot;
        parts.Set("urn_points", pot.read ? $"+{QelNum.N(pot.points)}%" : isAsking ? "asking the urn" : "the urn has not answered");
        parts.Mark("urn_points", "urn__pts--dim", !pot.read);
        parts.Show("urn_points_k", pot.read);
        parts.Set("urn_decay", !pot.read ? ""
            : pot.scale < 1 ? "The urn is cold. Feed it to bless every upgrade on the server."
            : pot.scale < pot.cap ? "The urn cools slowly over time. Keep it fed."
            : "The urn is full. It cools slowly over time.");
        PaintGauge("fill", pot.scale);
        PaintGauge("ghost", !offer.IsEmpty && pot.read ? offer.FillAfter : pot.scale);
    }

    /// <summary>The lower half ends where feeding begins to count less.</summary>
    void PaintGauge(string layer, long fill)
    {
        var pot = offer.Pot;
        parts[$"urn_lo_{layer}"].Style.Height = Share(fill, pot.soft);
        parts[$"urn_hi_{layer}"].Style.Height = Share((float)fill - pot.soft, pot.cap - pot.soft);

        static Length Share(float some, long whole) => Length.Percent(whole < 1 ? 0 : Maths.Clamp01(some / whole) * 100);
    }

    public void Step()
    {
        var now = Clock.UnscaledTime;
        var step = (float)Math.Clamp(now - fxLast, 0, 0.1);
        fxLast = now;
        burst = MathF.Max(0, burst - 0.8f * step);
        var heat = Maths.Clamp01(offer.Pot.scale / FullScale);

        // With reduced motion time stands still for the rings; only their strength follows the pot.
        var (time, turn) = CalmMotion.IsOn ? (0, 0) : (now, step * (1 + 2.5f * heat + 8 * burst));
        Turn(fxRunes, 5 * turn);
        Turn(fxFlower, -8 * turn);
        Turn(fxLotus, 1.6f * turn);

        var swing = (float)(0.5 - 0.5 * Math.Cos(Math.Tau * time / FurnaceCycle));
        var breath = (float)(0.5 + 0.5 * Math.Sin(1.3 * time));
        var colour = Colour.Lerp(heat > 0 ? Colour.Lerp(FurnaceRed, FurnaceBlue, swing) : UrnGold, Colour.White, 0.35f * burst);
        Light(fxRunes, colour, 0.08f * breath + 0.2f + 0.45f * heat + 0.3f * burst);
        Light(fxFlower, colour, 0.06f * breath + 0.1f + 0.35f * heat + 0.4f * burst);
        Light(fxLotus, colour, 0.06f + 0.2f * heat + 0.4f * burst);
        Light(fxGlow, colour, 0.1f * breath + 0.08f + 0.5f * heat + 0.45f * burst);
        fxGlow.Style.Scale = Vector2.One * (1 + 0.05f * heat * breath + 0.1f * burst);
    }

    static void Turn(Element ring, float degrees) => ring.Style.Rotate = ((ring.Style.Rotate ?? 0) + degrees) % 360;

    static void Light(Element ring, Colour colour, float strength)
    {
        ring.Style.Tint = colour;
        ring.Style.Opacity = Maths.Clamp01(strength);
    }

    /// <summary>An offer was taken.</summary>
    public void PlayDonation()
    {
        burst = 1;
        var emblem = parts["urn_emblem"];
        QelUIFx.Flare(emblem, "fxp_rays", behind: true, FurnaceRed.WithAlpha(0.9f), size: 1.6f, riseMs: 160, holdMs: 140, fallMs: 900, spin: 30);
        QelUIFx.Sparkle(emblem, 16, UrnGold.WithAlpha(0.95f), size: 0.1f, spreadMs: 800);
    }
}
