using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>Sparks that rise through a panel. None is remembered: where each is follows from its number and the time.</summary>
static class RisingEmbers
{
    /// <param name="intensity">From 0 to 1: how many of the embers there are, and how bright.</param>
    /// <param name="rise">How far they get, as a share of the host's height.</param>
    /// <param name="speed">About how many lives an ember has in a second.</param>
    public static Element AttachEmbers(Element host, Func<float>? intensity, Func<Colour> colour, int count, float rise, float speed)
    {
        count = Math.Clamp(count, 1, 160);
        var layer = AddLayer(host, "embers");
        float Heat() => CalmMotion.IsOn ? 0 : Maths.Clamp01(intensity?.Invoke() ?? 0);
        AddPaint(layer, 4, (brush, area) =>
        {
            var heat = Heat();
            if (heat <= Unseen) return;
            var glow = Fade(colour(), heat);
            var mesh = brush.Mesh();
            for (var ember = 0; ember < MathF.Max(1, MathF.Round(heat * count)); ember++) PaintEmber(mesh, area, ember, glow, rise, speed);
        });
        RepaintWhile(layer, 16, () => Heat() > Unseen);
        return layer;
    }

    /// <summary>A diamond that lights up quickly, sways, grows taller and dies away.</summary>
    static void PaintEmber(BrushMesh mesh, Rect area, int ember, Colour glow, float rise, float speed)
    {
        var birth = MenuHash01(13 * ember + 5);
        var age = Turn(birth + (0.6 + 0.8 * MenuHash01(19 * ember + 3)) * Now * speed);
        var sway = MathF.Sin(9 * birth + 4.1f * age) * age * 0.06f;
        var place = new Vector2(area.X + area.Width * (MenuHash01(7 * ember + 1) + sway), area.Bottom - area.Height * age * rise);
        var halfWidth = 1.4f + 2.2f * MenuHash01(23 * ember + 11);
        var radii = new Vector2(halfWidth, halfWidth * (1.1f + 2.2f * age));

        var heart = mesh.Add(place, Fade(glow, (1 - age) * (1 - age) * Maths.Clamp01(8 * age)));
        for (var point = 0; point < 4; point++) mesh.Add(OnOval(place, radii, point * MathF.PI / 2), glow.WithAlpha(0));
        mesh.Fan(heart, 4);
    }
}
