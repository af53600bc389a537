namespace Qel;

// Every effect that there is. Each is drawn by the class that is named here, and explained there.
public static partial class QelHudFx
{
    /// <inheritdoc cref="PanelGlows.AttachOutlineGlow"/>
    public static Element AttachOutlineGlow(Element host, Func<Colour>? colour, float reach = 12) =>
        PanelGlows.AttachOutlineGlow(host, colour, reach);

    /// <inheritdoc cref="PanelGlows.AttachTipGlow"/>
    public static void AttachTipGlow(Element host, Func<Colour>? colour) =>
        PanelGlows.AttachTipGlow(host, colour);

    /// <inheritdoc cref="PanelGlows.AttachRadialGlow"/>
    public static Element AttachRadialGlow(Element host, Func<Colour> colour, float aspect = 2, int seg = 48) =>
        PanelGlows.AttachRadialGlow(host, colour, aspect, seg);

    /// <inheritdoc cref="PanelGlows.AttachDashGlow"/>
    public static Element AttachDashGlow(Element host, Func<Colour>? colour, Func<bool>? isOn = null) =>
        PanelGlows.AttachDashGlow(host, colour, isOn);

    /// <inheritdoc cref="Backdrops.AttachLinearWash"/>
    public static Element AttachLinearWash(Element host, Func<Colour> near, Func<Colour> far, bool fromLeft = true, bool vertical = true) =>
        Backdrops.AttachLinearWash(host, near, far, fromLeft, vertical);

    /// <inheritdoc cref="Backdrops.AttachVignette"/>
    public static Element AttachVignette(Element host, Func<Colour> colour, float inset = 0.5f) =>
        Backdrops.AttachVignette(host, colour, inset);

    /// <inheritdoc cref="Backdrops.AttachSoftPool"/>
    public static Element AttachSoftPool(Element host, Func<Colour> colour, float aspect = 1, int rings = 22, int seg = 44) =>
        Backdrops.AttachSoftPool(host, colour, aspect, rings, seg);

    /// <inheritdoc cref="Backdrops.AddGloss"/>
    public static void AddGloss(Element host) =>
        Backdrops.AddGloss(host);

    /// <inheritdoc cref="RoundGlows.AttachSealRing"/>
    public static Element AttachSealRing(
        Element host, Func<Colour>? colour, int points, float reach, int ticks, float startDeg = 0, int seg = 0, bool glow = false,
        float dropMul = 0.62f, bool rimNight = false) =>
        RoundGlows.AttachSealRing(host, colour, points, reach, ticks, startDeg, seg, glow, dropMul, rimNight);

    /// <inheritdoc cref="RoundGlows.AttachRingGlow"/>
    public static Element AttachRingGlow(Element host, Func<Colour>? colour, float reach = 12, int seg = 48) =>
        RoundGlows.AttachRingGlow(host, colour, reach, seg);

    /// <inheritdoc cref="RoundGlows.AttachRunGlow"/>
    public static Element? AttachRunGlow(Element? host, Func<Colour>? colour, string styleClass = "run-glow", float alpha = 0.9f) =>
        RoundGlows.AttachRunGlow(host, colour, styleClass, alpha);

    /// <inheritdoc cref="RadialWedges.AttachRadialWedges"/>
    public static Element AttachRadialWedges(
        Element host, Func<int>? hot, int count, Func<Colour>? colour, float inner = 0.3f, float outer = 0.76f, float grow = 0.09f,
        float gapDeg = 2.6f, int segPer = 14, float startDeg = -90) =>
        RadialWedges.AttachRadialWedges(host, hot, count, colour, inner, outer, grow, gapDeg, segPer, startDeg);

    /// <inheritdoc cref="RisingEmbers.AttachEmbers"/>
    public static Element AttachEmbers(
        Element host, Func<float>? intensity, Func<Colour> colour, int count = 34, float rise = 1, float speed = 0.46f) =>
        RisingEmbers.AttachEmbers(host, intensity, colour, count, rise, speed);

    /// <inheritdoc cref="DashSheen.AttachDashSheen"/>
    public static Element AttachDashSheen(Element host, Func<Colour>? colour, Func<bool>? isOn, float period = 2.4f, int seg = 16) =>
        DashSheen.AttachDashSheen(host, colour, isOn, period, seg);

    /// <inheritdoc cref="BarEdge.AttachBarEdge"/>
    public static Element AttachBarEdge(
        Element host, Func<Colour>? colour, float core = 0.085f, float haloBack = 0.5f, float haloFwd = 0.2f, float haloAmt = 0.58f,
        float hot = 0.22f, float intensity = 1.15f, float pulse = 0.22f, float pulseSpeed = 2.1f, int seg = 28) =>
        BarEdge.AttachBarEdge(host, colour, core, haloBack, haloFwd, haloAmt, hot, intensity, pulse, pulseSpeed, seg);

    /// <inheritdoc cref="Cooldowns.AttachCooldownSweep"/>
    public static Element AttachCooldownSweep(
        Element host, Func<float>? remaining01, Colour veil = default, bool numerals = false, Func<float>? secondsLeft = null,
        Func<Colour>? accent = null, int seg = 0, bool ondara = false) =>
        Cooldowns.AttachCooldownSweep(host, remaining01, veil, numerals, secondsLeft, accent, seg, ondara);

    /// <inheritdoc cref="SignalArcs.AttachSignalArcs"/>
    public static Element AttachSignalArcs(Element host, Func<int>? bars, Func<Colour>? colour, Func<bool>? pulse = null, int seg = 16) =>
        SignalArcs.AttachSignalArcs(host, bars, colour, pulse, seg);

    /// <inheritdoc cref="SlotDress.AttachSlotDress"/>
    public static Element AttachSlotDress(
        Element host, Func<Colour>? tint, float thickness, float keyInset, int lobes, float period, int seg) =>
        SlotDress.AttachSlotDress(host, tint, thickness, keyInset, lobes, period, seg);

    /// <inheritdoc cref="FrameSweep.AttachFrameSweep"/>
    public static Element AttachFrameSweep(
        Element host, Func<Colour>? colour, float thickness = 3, float radius = 5, int lobes = 2, float period = 7, int edgeSeg = 8,
        int cornerSeg = 5) =>
        FrameSweep.AttachFrameSweep(host, colour, thickness, radius, lobes, period, edgeSeg, cornerSeg);

    /// <inheritdoc cref="SlotWeb.AttachSlotWeb"/>
    public static Element AttachSlotWeb(
        Element host, IReadOnlyList<(string From, string To)>? links, Func<Colour>? colour, float width = 3, float bow = 0.14f,
        Func<float>? pulse01 = null) =>
        SlotWeb.AttachSlotWeb(host, links, colour, width, bow, pulse01);
}
