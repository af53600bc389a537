/*
 * Draws a plain bust as two fans of triangles in a child element that lets the pointer through.
 * AttachBust only registers the paint step; size and colour are read anew at each paint, so the
 * figure follows both.
 */
namespace Qel;

public sealed partial class QelDialogueWindow
{
    public static class DlgFx
    {
        const float Smallest = 8;

        /// <summary>Draws a head and shoulders over the whole of an element.</summary>
        /// <param name="seg">The points of each arc, at least 2.</param>
        public static Element AttachBust(Element host, Func<Colour> colour, int seg)
        {
            var bust = host.Hold(new Element { Name = "native-bust", IgnoresPointer = true, Classes = { "dlg__fill" } });
            bust.AddPaintStep(brush =>
            {
                var size = bust.Box.Size;
                if (size.X <= Smallest || size.Y <= Smallest) return;
                var shade = colour();
                // Both radii scale with the width, which keeps the head round in a tall box. At
                // 100 by 120 its centre is (50, 40.8) and its radius 20.
                Fan(new(0.5f * size.X, 0.34f * size.Y), new Vector2(0.2f, 0.2f) * size.X, 0, MathF.Tau);
                // The centre lies just past the far edge, and a half turn from pi has sines of 0
                // or less, so the arc rises back into the box.
                Fan(new(0.5f * size.X, 1.02f * size.Y), new Vector2(0.4f, 0.34f) * size.X, MathF.PI, MathF.PI);

                void Fan(Vector2 centre, Vector2 radii, float from, float sweep)
                {
                    var mesh = brush.Mesh();
                    mesh.Add(centre, shade);
                    for (var point = 0; point < seg; point++)
                    {
                        // Dividing by seg - 1 puts the last point exactly on the end of the sweep:
                        // 5 points over a full turn stand at 0, 90, 180, 270 and 360 degrees. A
                        // seg of 1 would divide by zero.
                        var (sin, cos) = MathF.SinCos(from + sweep * point / (seg - 1));
                        mesh.Add(centre + new Vector2(radii.X * cos, radii.Y * sin), shade);
                    }
                    for (var point = 1; point < seg; point++) mesh.Triangle(0, point, point + 1);
                }
            });
            return bust;
        }
    }
}
