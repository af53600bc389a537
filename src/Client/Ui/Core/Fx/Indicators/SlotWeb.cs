using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>The glowing links between the items of a chain.</summary>
sealed class SlotWeb(Element host, Element layer, IReadOnlyList<(string From, string To)> links, float width, float bow)
{
    /// <summary>The brightness of the lacquer that the links lie on.</summary>
    const float Ground = 0.07f;

    /// <summary>Glowing links between elements of the host, given by their names; a shimmer runs along them in the order of the list.</summary>
    /// <param name="bow">How far a link bends aside, as a share of its length.</param>
    /// <param name="pulse01">The place along the list at which the links flare; negative for none.</param>
    public static Element AttachSlotWeb(
        Element host, IReadOnlyList<(string From, string To)>? links, Func<Colour>? colour, float width, float bow,
        Func<float>? pulse01)
    {
        var layer = AddLayer(host, "slotweb", beneath: true);
        var web = new SlotWeb(host, layer, links ?? [], width, bow);
        float Pulse() => pulse01?.Invoke() ?? -1;
        AddPaint(layer, 0, (brush, _) => web.Paint(brush, Ask(colour), Pulse()));
        host.On<GeometryChange>(_ => layer.Repaint());

        var webLast = Ask(colour);
        var pulsed = false;
        WhileShown(layer, 50, () =>
        {
            var now = Ask(colour);
            var pulses = Pulse() >= 0;
            if (!pulses && !pulsed && !LooksDifferent(now, webLast)) return;
            webLast = now;
            pulsed = pulses;
            layer.Repaint();
        });
        return layer;
    }

    public void Paint(Brush brush, Colour colour, float pulse)
    {
        if (colour.A <= Faint) return;
        void Stroke(float times, Colour tone, float strength) =>
            brush.Stroke(width * times, tone.WithAlpha(NightBandAlpha(colour.A * strength, Ground)), LineCap.Round);

        for (var i = 0; i < links.Count; i++)
        {
            if (Slot(links[i].From) is not { } from || Slot(links[i].To) is not { } to) continue;
            // Neighbours bend to opposite sides.
            Trace(brush, from, to, i % 2 == 0 ? bow : -bow);
            var strength = Strength(i, pulse);
            Stroke(3.2f, colour, 0.1f * strength);
            Stroke(1.8f, colour, 0.22f * strength);
            Stroke(1, Lighten(colour, 0.35f), 0.42f * strength + 0.42f);
        }
    }

    Rect? Slot(string name) => host.Find(name) is { IsShown: true, PanelArea: { Width: > 0 } area } ? layer.ToLocalArea(area) : null;

    static void Trace(Brush brush, Rect from, Rect to, float bend)
    {
        var way = (to.Centre - from.Centre).Normalised;
        Vector2 start = from.Centre + way * (from.Width / 2), end = to.Centre - way * (to.Width / 2);
        var aside = new Vector2(start.Y - end.Y, end.X - start.X);
        brush.BeginPath();
        brush.MoveTo(start);
        brush.QuadraticTo((start + end) / 2 + aside * bend, end);
    }

    float Strength(int link, float pulse)
    {
        var shimmer = Wave(1.9 * Now - 0.85 * link) * 0.45f + 0.55f;
        if (pulse < 0) return shimmer;
        var place = links.Count < 2 ? 0 : link / (links.Count - 1f);
        return MathF.Max(shimmer, 1 + 2.6f * Maths.Clamp01(1 - 5.5f * MathF.Abs(pulse - place)));
    }
}
