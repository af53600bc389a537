using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>The lighting of panels and bars. It stands still: whoever changes a colour has the element painted again.</summary>
static class Backdrops
{
    /// <summary>Two colours that run into one another behind the host's content. Upright, the near one is at the foot.</summary>
    public static Element AttachLinearWash(Element host, Func<Colour> near, Func<Colour> far, bool fromLeft, bool vertical)
    {
        var layer = AddLayer(host, "wash", beneath: true);
        AddPaint(layer, 2, (brush, area) =>
        {
            var (first, last) = !vertical && fromLeft ? (near(), far()) : (far(), near());
            if (vertical) brush.Mesh().Down(area.X, area.Right, (area.Y, first), (area.Bottom, last));
            else brush.Mesh().Across(area.Y, area.Bottom, (area.X, first), (area.Right, last));
        });
        return layer;
    }

    /// <summary>A colour at the host's edges that fades inwards over a share of its size; at 0.5, all the way to the middle.</summary>
    public static Element AttachVignette(Element host, Func<Colour> colour, float inset)
    {
        var layer = AddLayer(host, "vignette");
        AddPaint(layer, 8, (brush, area) =>
        {
            var depth = area.Size * Maths.Clamp01(inset);
            var inner = Rect.FromEdges(area.X + depth.X, area.Y + depth.Y, area.Right - depth.X, area.Bottom - depth.Y);
            var shade = colour();
            brush.Mesh().Frame(area, shade, inner, shade.WithAlpha(0));
        });
        return layer;
    }

    /// <summary>A pool of light as wide as the host, pressed flat by <paramref name="aspect"/>.</summary>
    public static Element AttachSoftPool(Element host, Func<Colour> colour, float aspect, int rings, int seg)
    {
        rings = Math.Clamp(rings, 3, 40);
        seg = Math.Clamp(seg, 8, 96);
        var layer = AddLayer(host, "pool");
        AddPaint(layer, 4, (brush, area) =>
        {
            var light = colour();
            if (light.A <= 0.001f) return;
            var radii = new Vector2(area.Width, area.Height / MathF.Max(aspect, 0.05f)) / 2;
            var mesh = brush.Mesh();
            for (var ring = 0; ring <= rings; ring++)
            {
                var away = (float)ring / rings;
                var tone = Fade(light, Maths.SmoothStep(1, 0, away));
                for (var step = 0; step <= seg; step++) mesh.Add(OnOval(area.Centre, radii * away, MathF.Tau * step / seg), tone);
            }
            mesh.Grid(0, rings + 1, seg + 1);
        });
        return layer;
    }

    /// <summary>Makes a bar look like glass: light along its top, shade along its foot.</summary>
    public static void AddGloss(Element host) => AddPaint(AddLayer(host, "gloss"), 1, DrawGloss);

    static void DrawGloss(Brush brush, Rect area)
    {
        const float Line = 1.5f;
        static Colour Light(float alpha) => Colour.White.WithAlpha(alpha);
        var mesh = brush.Mesh();
        mesh.Down(area.X, area.Right,
            (area.Y, Light(0.34f)), (area.Y + Line, Light(0.34f)), (area.Y + Line, Light(0.18f)), (area.Y + 0.45f * area.Height, Light(0)));
        mesh.Down(area.X, area.Right, (area.Y + 0.55f * area.Height, Colour.Clear), (area.Bottom, Colour.Black.WithAlpha(0.28f)));
    }
}
