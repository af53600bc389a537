using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>Light around round controls. The ticker lets it breathe, so it is painted again only when its colour changes.</summary>
static class RoundGlows
{
    /// <summary>An ornament around a round control: a bright rim with a glow, an inner line, ticks, and drops that point outwards.</summary>
    /// <param name="points">How many drops; they and the ticks are counted from <paramref name="startDeg"/>.</param>
    /// <param name="glow">A bloom that dims under a press takes the place of the painted glow, while <see cref="MaterialGlow"/> is on.</param>
    /// <param name="dropMul">The length of a drop, as a share of the reach.</param>
    /// <param name="rimNight">The rim is dimmed by night too.</param>
    public static Element AttachSealRing(
        Element host, Func<Colour>? colour, int points, float reach, int ticks, float startDeg, int seg, bool glow, float dropMul,
        bool rimNight)
    {
        if (MaterialGlow && glow && AddBeside(host, "sealbloom", GlowClass) is { } bloom)
            FollowPresses(host, Register(bloom, colour, pulses: true, tints: true, tintBase: 0.62f));

        var layer = AddLayer(host, "sealring", reach);
        var node = Register(layer, colour, pulses: true);
        var ring = new SealRing(points, reach, ticks, startDeg * Maths.Radians, seg, glow, dropMul, rimNight);
        AddPaint(layer, 2 * reach, (brush, area) => ring.Paint(brush, area, Baked(node)));
        return layer;
    }

    /// <summary>A soft halo with a bright rim around a round button.</summary>
    public static Element AttachRingGlow(Element host, Func<Colour>? colour, float reach, int seg)
    {
        var layer = AddLayer(host, "ringglow", reach);
        var node = Register(layer, colour, pulses: true);
        AddPaint(layer, 2 * reach + 4, (brush, area) =>
        {
            var light = Baked(node);
            if (light.A <= Faint) return;
            var radius = FxMesh.Radius(area) - reach;
            var mesh = brush.Mesh();
            mesh.Ring(area.Centre, seg, (radius, Fade(light, 0.34f)), (radius + reach, light.WithAlpha(0)));
            var rim = Lighten(light, 0.55f).WithAlpha(NightAlpha(0.85f * light.A));
            new SoftLine(radius - 1.5f, radius, brush.Pixel).Ring(mesh, area.Centre, seg, rim);
        });
        return layer;
    }

    /// <summary>A glow over a button whose work is running, in the shape that a style class gives it. Null when the host has no parent.</summary>
    public static Element? AttachRunGlow(Element? host, Func<Colour>? colour, string styleClass, float alpha)
    {
        if (host is null || AddBeside(host, "runglow", styleClass) is not { } glow) return null;
        Register(glow, colour, pulses: false, tints: true, tintBase: alpha);
        return glow;
    }

    /// <summary>An element beside the host that lies over it, a little larger, wherever the host goes.</summary>
    static Element? AddBeside(Element host, string kind, string styleClass)
    {
        if (host.Parent is not { } parent) return null;
        var glow = new Element { Name = "native-" + kind, IgnoresPointer = true, Classes = { styleClass } };
        glow.Style.Position = Placement.Absolute;
        parent.Add(glow);
        host.On<GeometryChange>(_ => Cover());
        Cover();
        return glow;

        void Cover()
        {
            var place = host.Resolved;
            if (!(place.Width > 0)) return;
            var pad = place.Width * GlowPad;
            (glow.Style.Left, glow.Style.Top) = (place.Left - parent.Resolved.BorderLeft - pad, place.Top - parent.Resolved.BorderTop - pad);
            (glow.Style.Width, glow.Style.Height) = (place.Width + 2 * pad, place.Height + 2 * pad);
        }
    }

    /// <summary>Hears of presses on their way down, for the control's own handlers may end an event.</summary>
    static void FollowPresses(Element host, FxNode bloom)
    {
        host.On<PointerDown>(_ => bloom.Press(), Way.Down);
        host.On<PointerUp>(_ => bloom.Release(), Way.Down);
        host.On<PointerLeave>(_ => bloom.Release(), Way.Down);
        host.On<PointerCancel>(_ => bloom.Release(), Way.Down);
        host.On<CaptureLost>(_ => bloom.Release(), Way.Down);
    }
}
