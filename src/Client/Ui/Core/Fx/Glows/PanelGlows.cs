using System.Runtime.CompilerServices;

using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>Light at the edges of panels, bars and dashes.</summary>
static class PanelGlows
{
    /// <summary>A halo that breathes around a panel, with a bright hairline at its edge.</summary>
    public static Element AttachOutlineGlow(Element host, Func<Colour>? colour, float reach)
    {
        var layer = AddLayer(host, "outlineglow", reach);
        var seed = Seed(host);
        AddPaint(layer, 2 * reach, (brush, area) =>
        {
            var light = Ask(colour);
            if (light.A > Faint) PaintOutline(brush, area, reach, Fade(light, Breath(Now, seed)));
        });
        WhileShown(layer, 66, () => RepaintRim(layer, reach));
        return layer;
    }

    static void PaintOutline(Brush brush, Rect area, float reach, Colour light)
    {
        var mesh = brush.Mesh();
        var panel = area.Grown(-reach);
        Colour lit = Fade(light, 0.34f), clear = light.WithAlpha(0);
        mesh.Down(panel.X, panel.Right, (area.Y, clear), (panel.Y, lit));
        mesh.Down(panel.X, panel.Right, (panel.Bottom, lit), (area.Bottom, clear));
        mesh.Across(panel.Y, panel.Bottom, (area.X, clear), (panel.X, lit));
        mesh.Across(panel.Y, panel.Bottom, (panel.Right, lit), (area.Right, clear));
        for (var corner = 0; corner < 4; corner++)
        {
            Vector2 near = FxMesh.Corner(panel, corner), far = FxMesh.Corner(area, corner);
            var first = mesh.Add(near, lit);
            mesh.Add(new(far.X, near.Y), clear);
            mesh.Add(far, clear);
            mesh.Add(new(near.X, far.Y), clear);
            mesh.Quad(first);
        }

        // Thinner than a pixel it would show on some sides and not on others.
        var width = MathF.Max(1, brush.Pixel);
        var hairline = Fade(Lighten(light, 0.55f), 0.85f / width);
        mesh.Frame(panel.Grown(width), hairline, panel, hairline);
    }

    /// <summary>A hot spot that flickers at the right end of a bar's filling. The colour's alpha does not count.</summary>
    public static void AttachTipGlow(Element host, Func<Colour>? colour)
    {
        const float Length = 34;
        var layer = AddLayer(host, "tipglow");
        layer.Style.Top = layer.Style.Bottom = -3;
        var seed = (RuntimeHelpers.GetHashCode(host) & 0x3FF) * 0.013f;
        AddPaint(layer, 2, (brush, area) =>
        {
            var heat = Wave(2.1 * Now + seed) * 0.14f + 0.78f + Wave(5.3 * Now + 7 * seed) * 0.08f;
            var light = Ask(colour);
            var core = Lighten(light, 0.82f).WithAlpha(Maths.Clamp01(0.95f * heat + 0.05f));
            // The last of a filling is shorter than the glow, which must not stand out before the bar.
            float Back(float by) => MathF.Max(area.X, area.Right - by);
            brush.Mesh().Across(area.Y, area.Bottom,
                (Back(Length), light.WithAlpha(0)), (Back(10), light.WithAlpha(0.28f * heat)),
                (Back(2.5f), Lighten(light, 0.35f).WithAlpha(0.5f * heat)), (Back(2.5f), core), (area.Right, core));
        });
        WhileShown(layer, 66, () => layer.Repaint(new Rect(layer.Box.Width - Length, 0, Length, layer.Box.Height)));
    }

    /// <summary>An oval of light behind the host's content, at most <paramref name="aspect"/> times as wide as it is high.</summary>
    public static Element AttachRadialGlow(Element host, Func<Colour> colour, float aspect, int seg)
    {
        var layer = AddLayer(host, "glow", beneath: true);
        AddPaint(layer, 4, (brush, area) =>
        {
            var radii = new Vector2(MathF.Min(area.Width, area.Height * MathF.Max(aspect, 0.1f)), area.Height) / 2;
            var light = colour();
            var mesh = brush.Mesh();
            var centre = mesh.Add(area.Centre, light);
            for (var step = 0; step < seg; step++) mesh.Add(OnOval(area.Centre, radii, MathF.Tau * step / seg), light.WithAlpha(0));
            mesh.Fan(centre, seg);
        });
        return layer;
    }

    /// <summary>A bar of light along a dash; thin and dim while the dash is off.</summary>
    public static Element AttachDashGlow(Element host, Func<Colour>? colour, Func<bool>? isOn)
    {
        const float Beside = 14, Above = 10;
        var layer = AddLayer(host, "dashglow", Beside);
        layer.Style.Top = layer.Style.Bottom = -Above;
        var node = Register(layer, colour, pulses: false);
        bool IsOn() => isOn?.Invoke() ?? true;
        var paintedOn = false;
        AddPaint(layer, 4, (brush, area) =>
        {
            var mesh = brush.Mesh();
            var light = Baked(node);
            paintedOn = IsOn();
            var hot = paintedOn ? Lighten(light, 0.45f).WithAlpha(0.96f) : new(0.48f, 0.42f, 0.33f, 0.55f);
            if (paintedOn) Bar(12.24f, light.WithAlpha(0.3f));
            Bar(paintedOn ? 3.6f : 2.4f, hot);

            void Bar(float halfHeight, Colour middle)
            {
                float At(float share) => Maths.Lerp(area.X + Beside, area.Right - Beside, share);
                mesh.Across(area.Centre.Y - halfHeight, area.Centre.Y + halfHeight,
                    (At(0), hot.WithAlpha(0)), (At(0.22f), middle), (At(0.78f), middle), (At(1), hot.WithAlpha(0)));
            }
        });
        WhileShown(layer, 66, () =>
        {
            if (IsOn() != paintedOn) layer.Repaint();
        });
        return layer;
    }
}
