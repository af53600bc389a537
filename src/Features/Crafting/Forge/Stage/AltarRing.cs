namespace Qel;

/// <summary>
/// The light of the ring: slow at rest, fierce in the rite, teal or coral at the end. No rite depends on any of it.
/// </summary>
sealed class AltarRing
{
    const string FxRuneRing = "fxa_runering", FxRuneFlower = "fxa_runeflower", FxLotus = "fxa_lotus", FxGlyphRing = "fxa_glyphring";

    static readonly Colour Gold = new(0.93f, 0.81f, 0.47f), Teal = new(0.43f, 0.81f, 0.72f), Coral = new(0.91f, 0.59f, 0.51f);

    readonly Element fxRunes, fxFlower, fxLotus, fxResult, fxWrap, fxGlow, ring;
    float fxAngle, fxAngle2, fxAngle3;
    /// <summary>From 0 to 1.</summary>
    float ringHot, fxBurst, fxShake;
    double fxLast = double.PositiveInfinity;
    Colour fxTint = Gold;

    /// <param name="result">Turns behind the item on the card that tells the verdict.</param>
    public AltarRing(Element stage, Element result)
    {
        fxRunes = Art(stage.Need("fg_fx_runes"), FxRuneRing);
        fxFlower = Art(stage.Need("fg_fx_flower"), FxRuneFlower);
        fxLotus = Art(stage.Need("fg_fx_lotus"), FxLotus);
        fxGlow = Art(stage.Need("fg_stage_glow"), QelUIFx.Soft);
        fxResult = Art(result, FxGlyphRing);
        fxWrap = stage.Need("fg_ringwrap");
        ring = stage.Need("fg_ring");
    }

    /// <summary>An item lies in it. Told at each paint: a step does not search the bags.</summary>
    public bool IsFilled { get; set; }

    static double Now => Clock.UnscaledTime;

    static Element Art(Element layer, string picture)
    {
        layer.Style.BackgroundImage = QelUIFx.Art(picture);
        return layer;
    }

    /// <param name="ritual">The seconds that the rite has run; null while none does.</param>
    /// <param name="length">Of the rite; 0 until it is known.</param>
    public void FollowHeat(float? ritual, float length) =>
        ringHot = ritual is not { } seconds ? MathF.Max(0, ringHot - 0.02f)
            : length > 0 ? MathF.Sin(Maths.Clamp01(seconds / length) * MathF.PI)
            : MathF.Sin(3 * seconds) * 0.5f + 0.5f;

    /// <param name="isWin">What the open card of a verdict says; null without one.</param>
    public void Step(bool isRitual, bool? isWin)
    {
        var step = (float)Math.Clamp(Now - fxLast, 0, 0.1);
        fxLast = Now;
        fxBurst = MathF.Max(0, fxBurst - 0.9f * step);
        fxShake = MathF.Max(0, fxShake - 2.4f * step);
        var heat = isRitual ? 1 : ringHot;
        var breath = CalmMotion.IsOn ? 0.5f : (float)Math.Sin(1.3 * Now) * 0.5f + 0.5f;
        if (!CalmMotion.IsOn) Turn(step, heat);

        var tint = Colour.Lerp(Gold, fxTint, Maths.Clamp01(fxBurst * 1.4f));
        Tint(fxRunes, tint, 0.45f * heat + 0.1f * breath + (IsFilled ? 0.42f : 0.18f) + 0.3f * fxBurst);
        Tint(fxFlower, tint, 0.55f * heat + 0.06f * breath + (IsFilled ? 0.24f : 0.10f) + 0.4f * fxBurst);
        Tint(fxLotus, tint, 0.4f * heat + 0.08f + 0.5f * fxBurst);
        Tint(fxGlow, tint, 0.35f * heat + (IsFilled ? 0.3f : 0.14f) + 0.45f * fxBurst);
        if (isWin is not { } win) return;
        Tint(fxResult, win ? Teal : Coral, 0.25f * breath + 0.45f);
        fxResult.Style.Rotate = 2 * fxAngle;
    }

    void Turn(float step, float heat)
    {
        fxRunes.Style.Rotate = fxAngle = (fxAngle + 7 * (1 + 11 * heat) * step) % 360;
        fxFlower.Style.Rotate = fxAngle2 = (fxAngle2 - 11 * (1 + 11 * heat) * step) % 360;
        fxLotus.Style.Rotate = fxAngle3 = (fxAngle3 + 2.2f * (1 + 4 * heat) * step) % 360;
        fxLotus.Style.Scale = Vector2.One * (1 + 0.08f * heat + 0.1f * fxBurst);
        fxWrap.Style.Translate = new Vector2((float)Math.Sin(70 * Now) * 14 * fxShake, 0);
    }

    static void Tint(Element layer, Colour tint, float alpha)
    {
        layer.Style.Tint = tint;
        layer.Style.Opacity = Maths.Clamp01(alpha);
    }

    /// <summary>An item is laid into it.</summary>
    public void Arrive() => QelUIFx.Flare(ring, QelUIFx.Ring, behind: true, Gold.WithAlpha(0.8f), 1.9f, 130, 90, 420);

    /// <param name="broke">The item is gone.</param>
    /// <param name="isSeen">Behind a closed window nothing flares, and it is still hot when it opens.</param>
    public void ShowVerdict(bool win, bool broke, bool isSeen)
    {
        ringHot = 1;
        fxBurst = 1;
        fxTint = win ? Teal : Coral;
        fxShake = win ? 0 : broke ? 1 : 0.5f;
        if (win) QelUIAudio.AltarSuccess();
        else if (broke) QelUIAudio.AltarBreak();
        else QelUIAudio.AltarFail();
        if (!isSeen) return;
        if (!win)
        {
            QelUIFx.Flare(ring, QelUIFx.Soft, behind: true, Coral.WithAlpha(0.85f), 2.2f, 130, 90, 700);
            return;
        }
        QelUIFx.Flare(ring, QelUIFx.Rays, behind: true, Teal.WithAlpha(0.95f), 2.8f, 160, 140, 820, spin: 30);
        QelUIFx.Flare(ring, QelUIFx.Star, behind: true, new(1, 0.95f, 0.8f, 0.9f), 1.6f, 130, 90, 600);
        QelUIFx.Sparkle(ring, 14, Gold.WithAlpha(0.95f), 0.3f, 700);
    }
}
