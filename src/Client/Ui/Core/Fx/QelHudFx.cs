using System.Runtime.CompilerServices;

namespace Qel;

/// <summary>
/// The light of the HUD and the windows: glows, washes, sweeps, rings and embers. Each is attached to an element with one call,
/// draws itself from numbers and moves with the unscaled clock. Angles are radians from the right, clockwise.
/// </summary>
public static partial class QelHudFx
{
    /// <summary>The middle of a breath, where it stays while motion is reduced.</summary>
    public const float RestingBreath = 0.7f;

    /// <summary>Gives a host the element of an effect, "native-" and its kind, which covers it and lets the pointer through.</summary>
    /// <param name="reach">How far the effect may draw outside the host.</param>
    /// <param name="beneath">Below the host's other children instead of above them.</param>
    public static Element AddLayer(Element host, string kind, float reach = 0, bool beneath = false)
    {
        var layer = new Element { Name = "native-" + kind, IgnoresPointer = true, Style = { Position = Placement.Absolute, Inset = -reach } };
        host.Insert(beneath ? 0 : host.Children.Count, layer);
        return layer;
    }

    /// <summary>
    /// Has an effect drawn into an element's content area, but only once that is wider and higher than <paramref name="smallest"/>.
    /// </summary>
    public static void AddPaint(Element layer, float smallest, Action<Brush, Rect> paint) => layer.AddPaintStep(brush =>
    {
        var area = layer.ContentArea;
        if (area.Width > smallest && area.Height > smallest) paint(brush, area);
    });

    /// <summary>A phase of an element's own, from 0 to 10.731.</summary>
    public static float Seed(Element element) => (RuntimeHelpers.GetHashCode(element) & 0x1FF) * 0.021f;

    /// <summary>Two slow waves over one another, between 0.4 and 1. Time is 64 bits wide, or the waves would stutter after some hours.</summary>
    public static float Breath(double time, float seed) =>
        (float)(Math.Sin(1.7 * time + seed) * 0.2 + RestingBreath + Math.Sin(4.1 * time + 5 * seed) * 0.1);

    public static Colour Fade(Colour colour, float by) => colour.WithAlpha(colour.A * by);

    /// <summary>A colour that has gone a share of the way to white.</summary>
    public static Colour Lighten(Colour colour, float share) => Colour.Lerp(colour, Colour.White, share).WithAlpha(colour.A);

    /// <summary>The colour of embers at this moment: it swings from deep orange over orange to pale gold and back.</summary>
    public static Colour EmberDrift(float phase, float alpha)
    {
        Colour deep = new(1, 0.42f, 0.2f, alpha), orange = new(1, 0.59f, 0.23f, alpha), pale = new(1, 0.78f, 0.42f, alpha);
        var swing = (float)Math.Sin(0.57 * Clock.UnscaledTime + phase);
        return Colour.Lerp(orange, swing < 0 ? deep : pale, MathF.Abs(swing));
    }

    /// <summary>A number from 0 to below 1 that looks like chance, and is always the same for the same <paramref name="n"/>.</summary>
    public static float MenuHash01(int n)
    {
        var x = n ^ n << 13;
        var bits = unchecked(x * (x * x * 15731 + 789221) - 771171059) & int.MaxValue;
        // The highest values would be rounded up to 1.
        return MathF.Min(bits / 2147483648f, MathF.BitDecrement(1));
    }

    /// <summary>How far the screen's notches and bars reach in from each side, in the units of a window's root.</summary>
    public static (float Left, float Right, float Top, float Bottom) SafePad(Element root) =>
        root.Panel?.SafeInsets is { } insets ? (insets.Left, insets.Right, insets.Top, insets.Bottom) : default;

    /// <summary>The number that a level's seal shows, and whether it is counted among the Ridez levels.</summary>
    public static void SplitLevel(int level, out int display, out bool prestige)
    {
        prestige = QelLevel.IsRidez(level);
        display = prestige ? QelLevel.Ridez(level) : level;
    }

    public static void AnimateWidth(Element el, float seconds) => el.Style.Transitions = [new("width", seconds, Easing.Out)];

    // What the effects share with whoever makes one of their own.

    /// <inheritdoc cref="FxTicker.Register"/>
    public static FxNode Register(Element el, Func<Colour>? colour, bool pulses, bool tints = false, float tintBase = 0.55f) =>
        FxTicker.Register(el, colour, pulses, tints, tintBase);

    /// <inheritdoc cref="FxTicker.EnsureTicker"/>
    public static void EnsureTicker() => FxTicker.EnsureTicker();
    public static void TickAll() => FxTicker.TickAll();

    /// <summary>The colour that a node's paint step draws with.</summary>
    public static Colour Baked(FxNode node) => node.last;

    /// <inheritdoc cref="FxTicker.HiddenAbove"/>
    public static bool HiddenAbove(Element el) => FxTicker.HiddenAbove(el);

    /// <inheritdoc cref="FxNight.NightAlpha"/>
    public static float NightAlpha(float alpha) => FxNight.NightAlpha(alpha);

    /// <inheritdoc cref="FxNight.NightBandAlpha"/>
    public static float NightBandAlpha(float aGamma, float bg) => FxNight.NightBandAlpha(aGamma, bg);

    /// <inheritdoc cref="RoundOutline.CornerInset"/>
    public static float CornerInset(float x, float width, float radius) => RoundOutline.CornerInset(x, width, radius);

    /// <inheritdoc cref="RoundOutline.RoundRect"/>
    public static List<Vector2> RoundRect(Rect box, float radius, int edgeSeg, int cornerSeg) =>
        RoundOutline.RoundRect(box, radius, edgeSeg, cornerSeg);

    /// <inheritdoc cref="Cooldowns.FormatCooldown"/>
    public static string FormatCooldown(float seconds) => Cooldowns.FormatCooldown(seconds);

    /// <inheritdoc cref="Cooldowns.OndaraSeal"/>
    public static Texture? OndaraSeal() => Cooldowns.OndaraSeal();

    /// <inheritdoc cref="Cooldowns.OndaraPie"/>
    public static void OndaraPie(Brush brush, Rect area, float share, Colour tint, Texture? texture, bool square) =>
        Cooldowns.OndaraPie(brush, area, share, tint, texture, square);

    /// <inheritdoc cref="SignalArcs.Fan"/>
    public static void Fan(Brush brush, Vector2 centre, float radius, Colour colour, int seg) =>
        SignalArcs.Fan(brush, centre, radius, colour, seg);

    /// <inheritdoc cref="SignalArcs.Band"/>
    public static void Band(Brush brush, int seg, Vector2 centre, float inner, float outer, float from, float to, Colour colour) =>
        SignalArcs.Band(brush, seg, centre, inner, outer, from, to, colour);
}
