/*
 * Paints a ring ornament into one mesh: a glow outside the rim, the rim, a fine line within, short
 * ticks and outward petals. Paint works out the centre, radius and step count once and hands them
 * to the helpers, which append corners and triangles to that mesh. Ticks and petals are both
 * spaced from the same start angle, and a tick gives way where a petal stands.
 */
using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>Draws the ornament of <see cref="AttachSealRing"/>.</summary>
sealed class SealRing(int points, float reach, int ticks, float start, int seg, bool hasBloom, float dropMul, bool rimNight)
{
    const float RimWidth = 1.6f;

    /// <summary>A tick that lies nearer to a drop than this is left out; in radians.</summary>
    const float RoomOfDrop = 0.19f;

    public void Paint(Brush brush, Rect area, Colour colour)
    {
        var centre = area.Centre;
        var radius = (FxMesh.Radius(area) - reach) * RimFrac;
        if (colour.A <= Faint || radius <= 4) return;
        var steps = StepsAround(radius, seg);
        var feather = MathF.Max(1.25f, brush.Pixel);
        var mesh = brush.Mesh();
        if (!(MaterialGlow && hasBloom)) PaintSeam(mesh, centre, radius, steps, colour);

        var rim = rimNight ? NightBandAlpha(0.85f * colour.A, 0) : 0.85f * colour.A;
        new SoftLine(radius - RimWidth, radius, feather).Ring(mesh, centre, steps, Lighten(colour, 0.55f).WithAlpha(rim));
        var line = radius - 0.85f * reach + 0.55f;
        new SoftLine(line - 0.625f, line + 0.625f, feather).Ring(mesh, centre, steps, Fade(colour, 0.3f));

        // With 4 drops and 24 ticks the spacing is 0.26, wider than the 0.19 kept free, so just
        // the 4 ticks that coincide with drops are left out.
        for (var tick = 0; tick < ticks; tick++)
            if (start + MathF.Tau * tick / ticks is var angle && !IsBesideDrop(angle)) PaintTick(mesh, centre, radius, angle, colour);
        for (var drop = 0; drop < points; drop++) PaintDrop(mesh, centre, radius, AngleOfDrop(drop), colour);
    }

    /// <summary>The glow outside the rim. By night its faint skirt is dimmed, which takes more bands than one.</summary>
    void PaintSeam(BrushMesh mesh, Vector2 centre, float radius, int steps, Colour colour)
    {
        Span<(float, Colour)> bands = stackalloc (float, Colour)[LinearNight ? 9 : 2];
        for (var band = 0; band < bands.Length; band++)
        {
            var near = 1 - band / (bands.Length - 1f);
            var alpha = 0.3f * colour.A * near;
            // The glow keeps its full alpha where near is 0.75 or more and is wholly dimmed at
            // 0.35 or less. Of nine bands, the fifth has near 0.5 and so blends at 0.375.
            var dimmed = Maths.SmoothStep(NightBandAlpha(alpha, 0), alpha, (near - 0.35f) / 0.4f);
            bands[band] = (radius + (1 - near) * reach, colour.WithAlpha(dimmed));
        }
        mesh.Ring(centre, steps, bands);
    }

    float AngleOfDrop(int drop) => start + MathF.Tau * drop / points;

    bool IsBesideDrop(float angle)
    {
        // The remainder brings the difference into -π to π, so neighbours across the full turn are
        // found: 6.2 against a drop at 0 gives -0.08, which is near.
        for (var drop = 0; drop < points; drop++)
            if (MathF.Abs(MathF.IEEERemainder(angle - AngleOfDrop(drop), MathF.Tau)) < RoomOfDrop) return true;
        return false;
    }

    /// <summary>A soft mark from the rim inwards: three spokes of three corners, of which only the middle one is lit.</summary>
    void PaintTick(BrushMesh mesh, Vector2 centre, float radius, float angle, Colour colour)
    {
        var clear = colour.WithAlpha(0);
        var last = 0;
        for (var side = -1; side <= 1; side++)
        {
            var heart = side == 0 ? Fade(colour, 0.42f) : clear;
            last = mesh.Spoke(centre, angle + 0.02f * side, [(radius - RimWidth, clear), (radius - 3, heart), (radius - 0.62f * reach, clear)]);
        }
        // The grid starts at the first of the nine corners just added, so nothing else may be
        // added between the spokes.
        mesh.Grid(last - 8, 3, 3);
    }

    /// <summary>A petal that points outwards.</summary>
    void PaintDrop(BrushMesh mesh, Vector2 centre, float radius, float angle, Colour colour)
    {
        const int Flank = 5;
        float atFoot = NightBandAlpha(0.7f * colour.A, 0), atTip = NightBandAlpha(0.92f * colour.A, 0);
        var foot = mesh.Add(FxMesh.Around(centre, radius - 2, angle), Lighten(colour, 0.3f).WithAlpha(atFoot));
        for (var step = -Flank; step <= Flank; step++)
        {
            var aside = (float)step / Flank;
            var tip = 1 - MathF.Abs(aside);
            // The height is nothing at both flanks and greatest in the middle; at aside 0.2 it is
            // already down to about 0.62, which makes the tip sharp. The half width of 0.135 stays
            // within RoomOfDrop.
            var place = FxMesh.Around(centre, radius + reach * dropMul * (1 - MathF.Pow(MathF.Abs(aside), 0.6f)), angle + 0.135f * aside);
            var corner = mesh.Add(place, Lighten(colour, 0.3f + 0.12f * tip).WithAlpha(Maths.Lerp(atFoot, atTip, tip)));
            if (step > -Flank) mesh.Triangle(foot, corner - 1, corner);
        }
    }
}
