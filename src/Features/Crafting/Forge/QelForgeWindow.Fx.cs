/*
 * Animates the ring's layers from three values: ringHot for the heat of a rite, fxBurst for the
 * flash of a verdict and fxShake for the jolt of a loss. BuildFx must run first, as it fills the
 * layer fields. FollowHeat sets ringHot, FxVerdict sets the burst, and FxStep lets burst and shake
 * fade and paints the layers from them. Turn does the moving and is skipped under CalmMotion,
 * while tints and opacities still change.
 */
namespace Qel;

// The ring: slow at rest, fierce in the rite, teal or coral at the end. No rite depends on any of it.
public sealed partial class QelForgeWindow
{
    const float FxStepMs = 16;
    const string FxRuneRing = "fxa_runering", FxRuneFlower = "fxa_runeflower", FxLotus = "fxa_lotus", FxGlyphRing = "fxa_glyphring";

    static readonly Colour Gold = new(0.93f, 0.81f, 0.47f), Teal = new(0.43f, 0.81f, 0.72f), Coral = new(0.91f, 0.59f, 0.51f);

    Element fxRunes = null!, fxFlower = null!, fxLotus = null!, fxResult = null!, fxRing = null!, fxGlow = null!;
    float fxAngle, fxAngle2, fxAngle3;
    /// <summary>From 0 to 1.</summary>
    float ringHot, fxBurst, fxShake;
    /// <summary>
    /// Makes the first step come out as 0 after clamping, whatever the clock shows.
    /// </summary>
    double fxLast = double.PositiveInfinity;
    Colour fxTint = Gold;
    /// <summary>As of the last paint: a step of the ring does not search the bags.</summary>
    bool fxChosen;

    void BuildFx()
    {
        fxRunes = Art("fg_fx_runes", FxRuneRing);
        fxFlower = Art("fg_fx_flower", FxRuneFlower);
        fxLotus = Art("fg_fx_lotus", FxLotus);
        fxResult = Art("fg_result_fx", FxGlyphRing);
        fxGlow = Art("fg_stage_glow", QelUIFx.Soft);
        fxRing = Piece("fg_ringwrap");
    }

    Element Art(string layer, string picture)
    {
        Piece(layer).Style.BackgroundImage = QelUIFx.Art(picture);
        return Piece(layer);
    }

    void FollowHeat()
    {
        var seconds = (float)(Now - ritualStart);
        // Outside a rite the heat cools by 0.02 a call. With a known length it follows half a
        // sine, so a rite of 3 seconds peaks at 1.5; with none it swings between 0 and 1 until the
        // answer comes.
        ringHot = st != State.Ritual ? MathF.Max(0, ringHot - 0.02f)
            : ritualLen > 0 ? MathF.Sin(Maths.Clamp01(seconds / ritualLen) * MathF.PI)
            : MathF.Sin(3 * seconds) * 0.5f + 0.5f;
    }

    void FxStep()
    {
        // Capped at a tenth of a second, so a long pause does not make the ring jump.
        var step = (float)Math.Clamp(Now - fxLast, 0, 0.1);
        fxLast = Now;
        // A full burst fades in about 1.1 seconds, a full shake in about 0.4.
        fxBurst = MathF.Max(0, fxBurst - 0.9f * step);
        fxShake = MathF.Max(0, fxShake - 2.4f * step);
        // A rite paints at full heat; ringHot only matters here once it is over and cooling.
        var heat = st == State.Ritual ? 1 : ringHot;
        var breath = CalmMotion.IsOn ? 0.5f : (float)Math.Sin(1.3 * Now) * 0.5f + 0.5f;
        if (!CalmMotion.IsOn) Turn(step, heat);

        // The verdict's colour stays pure until the burst falls below about 0.71, then blends back
        // to gold.
        var tint = Colour.Lerp(Gold, fxTint, Maths.Clamp01(fxBurst * 1.4f));
        // The parts may add up to more than 1, as 0.45 + 0.1 + 0.42 + 0.3 does at the peak; Tint
        // clamps them.
        Tint(fxRunes, tint, 0.45f * heat + 0.1f * breath + (fxChosen ? 0.42f : 0.18f) + 0.3f * fxBurst);
        Tint(fxFlower, tint, 0.55f * heat + 0.06f * breath + (fxChosen ? 0.24f : 0.10f) + 0.4f * fxBurst);
        Tint(fxLotus, tint, 0.4f * heat + 0.08f + 0.5f * fxBurst);
        Tint(fxGlow, tint, 0.35f * heat + (fxChosen ? 0.3f : 0.14f) + 0.45f * fxBurst);
        if (st == State.Result) Tint(fxResult, verdict.IsWin ? Teal : Coral, 0.25f * breath + 0.45f);
    }

    void Turn(float step, float heat)
    {
        // Speeds are in degrees a second: the runes go from 7 at rest to 84 at full heat, and the
        // flower turns the other way.
        fxRunes.Style.Rotate = fxAngle = (fxAngle + 7 * (1 + 11 * heat) * step) % 360;
        fxFlower.Style.Rotate = fxAngle2 = (fxAngle2 - 11 * (1 + 11 * heat) * step) % 360;
        fxLotus.Style.Rotate = fxAngle3 = (fxAngle3 + 2.2f * (1 + 4 * heat) * step) % 360;
        fxLotus.Style.Scale = Vector2.One * (1 + 0.08f * heat + 0.1f * fxBurst);
        fxRing.Style.Translate = new Vector2((float)Math.Sin(70 * Now) * 14 * fxShake, 0);
        // Twice the angle still wraps without a jump, since 720 degrees is two whole turns.
        if (st == State.Result) fxResult.Style.Rotate = 2 * fxAngle;
    }

    static void Tint(Element layer, Colour tint, float alpha)
    {
        layer.Style.Tint = tint;
        layer.Style.Opacity = Maths.Clamp01(alpha);
    }

    void FxArrive() => QelUIFx.Flare(Piece("fg_ring"), QelUIFx.Ring, behind: true, Gold.WithAlpha(0.8f), 1.9f, 130, 90, 420);

    void FxVerdict(bool win, bool broke)
    {
        // Set before the IsOpen check, so a closed window still sounds the verdict and only the
        // flares are left out.
        fxBurst = 1;
        fxTint = win ? Teal : Coral;
        fxShake = win ? 0 : broke ? 1 : 0.5f;
        if (win) QelUIAudio.AltarSuccess();
        else if (broke) QelUIAudio.AltarBreak();
        else QelUIAudio.AltarFail();
        if (!IsOpen) return;

        Piece("fg_result_card").PlayIn("k-in");
        var ring = Piece("fg_ring");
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
