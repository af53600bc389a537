/*
 * Draws the popup's soft shapes as elements that ignore the pointer. Beneath makes one and puts it
 * first among the host's children; its mode picks the draw method that QelHudFx is given. The draw
 * methods read colours and sizes from the resolved style each time, so a style change or a new
 * Frac asks for a repaint. Spots and glows are meshes whose outer points are transparent, which
 * makes the soft edge.
 */
namespace Qel;

public sealed partial class QelBossLootPopup
{
    /// <summary>A soft light, a glow, a ring or a wash. The code knows the shapes; colours and sizes are the sheet's "--bl-…" variables.</summary>
    public sealed class Paint : Element
    {
        public enum Mode { Spot, Glow, Ring, Wash }

        Paint(Mode mode, string withClass)
        {
            IgnoresPointer = true;
            Classes.Add("bl-paint");
            Classes.Add(withClass);
            On<StyleChange>(_ => Repaint());
            QelHudFx.AddPaint(this, 1, mode switch { Mode.Spot => DrawSpot, Mode.Glow => DrawGlow, Mode.Ring => DrawRing, _ => DrawWash });
        }

        /// <summary>How much of a ring is filled.</summary>
        public float Frac
        {
            get;
            set
            {
                var share = Math.Clamp(value, 0, 1);
                // Tiny changes are dropped without being stored, so they add up until the
                // difference passes 0.0005, about 0.18 degrees of the ring.
                if (MathF.Abs(share - field) <= 0.0005f) return;
                field = share;
                Repaint();
            }
        } = 1;

        Colour First => Resolved.TryGet("--bl-color", out Colour colour) ? colour : default;
        Colour Second => Resolved.TryGet("--bl-color2", out Colour colour) ? colour : default;

        /// <summary>Lays one beneath all that an element holds.</summary>
        public static Paint Beneath(Element host, Mode mode, string withClass)
        {
            var paint = new Paint(mode, withClass);
            // Index 0 also puts it beneath paints laid earlier, so the last one laid in a host
            // lies lowest.
            host.Insert(0, paint);
            return paint;
        }

        float Number(string name, float usual) => Resolved.TryGet(name, out float number) ? number : usual;

        /// <summary>One whose centre lies on the top or the bottom edge is half an ellipse.</summary>
        void DrawSpot(Brush brush, Rect area)
        {
            const int Steps = 40;
            var colour = First;
            var y = Number("--bl-y", 0);
            var centre = new Vector2(Number("--bl-x", 0.5f) * area.Width, y * area.Height);
            var reach = new Vector2(Number("--bl-rx", 0.5f) * area.Width, Number("--bl-ry", 1) * area.Height);
            // A centre on the top edge (y 0) sweeps 0 to π, one on the bottom edge (y 1) π to 2π,
            // and any other the whole turn. The half outside the area is left out.
            var (from, to) = (y >= 0.999f ? MathF.PI : 0, y <= 0.001f ? MathF.PI : MathF.Tau);
            var mesh = brush.Mesh();
            var hub = mesh.Add(centre, colour);
            for (var step = 0; step <= Steps; step++)
            {
                var way = FxMesh.Around(default, 1, from + (to - from) * step / Steps);
                var rim = mesh.Add(centre + Vector2.Scale(way, reach), colour.WithAlpha(0));
                // The hub has the full colour and the rim none, so each triangle fades outwards.
                // The first rim point has no neighbour yet.
                if (step > 0) mesh.Triangle(hub, rim - 1, rim);
            }
        }

        void DrawGlow(Brush brush, Rect area)
        {
            const int PerCorner = 11, Pairs = 4 * PerCorner;
            var colour = First;
            var spread = MathF.Max(Number("--bl-spread", 24), 1);
            // What is left inside the spread on both sides. An area of 200 by 100 with a spread of
            // 24 leaves 52, so the radius may reach 26; a radius of 12 makes the inset 36.
            var room = MathF.Min(area.Width, area.Height) - 2 * spread;
            if (room < 1) return;
            var radius = Math.Clamp(Number("--bl-radius", 12), 0, room / 2);
            var inset = spread + radius;
            var centres = new Rect(inset, inset, area.Width - 2 * inset, area.Height - 2 * inset);
            var mesh = brush.Mesh();
            // The last pair repeats the first, and closes the band.
            for (var pair = 0; pair <= Pairs; pair++)
            {
                // Pair 10 ends the first corner at angle 0 and pair 11 starts the second at the
                // same angle, so the quad between them is the straight side. Eleven points make
                // ten steps, hence the division by 10.
                var (corner, step) = Math.DivRem(pair, PerCorner);
                var centre = FxMesh.Corner(centres, corner + 1);
                var angle = (corner - 1 + step / 10f) * MathF.PI / 2;
                var inner = mesh.Add(FxMesh.Around(centre, radius, angle), colour);
                mesh.Add(FxMesh.Around(centre, inset, angle), colour.WithAlpha(0));
                // Joins the previous inner and outer points to this pair. Only the band is filled;
                // the middle stays empty.
                if (pair > 0) mesh.Grid(inner - 2, 1, 1);
            }
        }

        void DrawRing(Brush brush, Rect area)
        {
            // Just short of 360, so that the arc's start and end do not fall together.
            const float Whole = 359.9f;
            var width = Number("--bl-width", 5);
            // Half the stroke lies outside the radius, so this keeps the line one unit within the
            // area.
            var radius = FxMesh.Radius(area) - width / 2 - 1;
            if (radius <= 2) return;
            Stroke(0, Whole, Second, LineCap.Butt);
            // The arc begins at the top, at -90: a Frac of 0.25 ends at 0. Under half a degree
            // nothing is drawn, as the round caps alone would still leave a dot.
            if (Frac * 360 > 0.5f) Stroke(-90, MathF.Min(Frac * 360, Whole) - 90, First, LineCap.Round);

            void Stroke(float from, float to, Colour colour, LineCap cap)
            {
                brush.BeginPath();
                brush.Arc(area.Centre, radius, from, to);
                brush.Stroke(width, colour, cap);
            }
        }

        void DrawWash(Brush brush, Rect area) => brush.Mesh().Across(0, area.Height, (0, First), (area.Width, Second));
    }
}
