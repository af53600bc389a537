/*
 * Raises a gilt pole with a side bar and hangs from it a cloth, whose mesh Weave builds anew for
 * each banner. Weave works in the cloth's own space, where Y grows from the bar towards the foot,
 * and Raise turns that space over. The cloths share one material, made when first needed and let
 * go by Reset.
 */
namespace Diya.Art;

/// <summary>Long cloths with the lotus on them, hung from a bar, that the wind moves at their foot.</summary>
static class Banners
{
    const float Length = 3.1f, HalfWidth = 0.38f, Bar = 4.1f;

    static Material? cloth;

    public static void Raise(SceneObject banner)
    {
        Works.Raise(banner, Colour.White, (0, static works =>
        {
            works.Gilt.Lathe(Vector3.Zero, 6, (0, 0.12f), (0.1f, 0.05f), (4.3f, 0.045f), (4.42f, 0.10f), (4.5f, 0.09f), (4.75f, 0));
            works.Gilt.Block(new(0, Bar, -0.025f), new(2 * HalfWidth + 0.14f, Bar + 0.05f, 0.025f), bottom: true);
        }));
        banner.Post(0.08f, Bar);
        // Built upside down: the wind moves what stands high above a thing's own place.
        var hanging = banner.Child("Cloth");
        hanging.LocalPosition = new(HalfWidth + 0.1f, Bar, 0);
        // The half turn sends (x, y) to (-x, -y): the cloth's Y of 0 lies at the bar, 4.1 m up,
        // its longest point at 4.1 - 3.1 = 1 m, and it spans 0.1 to 0.86 m from the pole.
        hanging.LocalRotation = Quaternion.FromAngles(0, 0, 180);
        var shape = new Shape();
        Weave(shape);
        hanging.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = shape.ToMesh("Banner");
            renderer.Material = cloth ??= Cloth();
        });
        GivesWay.Past(banner, banner, (new(0.1f, Bar - Length, 0), new(2 * HalfWidth + 0.1f, Bar, 0)));
    }

    static void Weave(Shape shape)
    {
        const int Rows = 7;
        void Strip(Colour colour, float from, float to, float above, Func<float, float> end)
        {
            shape.Paint(colour);
            foreach (var normal in new[] { Vector3.Back, Vector3.Forward })
                for (var i = 0; i < Rows; i++)
                {
                    Vector3 At(float x, int row) => new(x, end(x) * row / Rows, normal.Z * above);
                    shape.Face(At(from, i), At(from, i + 1), At(to, i + 1), At(to, i), normal);
                }
        }
        // 3.1 m in the middle and 2.65 m at the edges; the garnet needs two halves, since one
        // straight-edged strip would lose the point.
        static float Tail(float x) => Length - 0.45f * MathF.Abs(x) / HalfWidth;
        Colour garnet = new(0.42f, 0.10f, 0.13f), gold = new(0.80f, 0.56f, 0.25f);
        Strip(garnet, -HalfWidth, 0, 0, Tail);
        Strip(garnet, 0, HalfWidth, 0, Tail);
        // Gold borders stand 4 mm off the garnet on either side and petals 6 mm, as surfaces in
        // one plane would flicker.
        Strip(gold, -HalfWidth, -HalfWidth + 0.05f, 0.004f, Tail);
        Strip(gold, HalfWidth - 0.05f, HalfWidth, 0.004f, Tail);
        // Seven petals from one foot; the cloth hangs head down here.
        shape.Paint(gold);
        foreach (var normal in new[] { Vector3.Back, Vector3.Forward })
            foreach (var (turn, reach) in new[] { (0f, 0.30f), (25, 0.28f), (-25, 0.28f), (50, 0.25f), (-50, 0.25f), (74, 0.21f), (-74, 0.21f) })
            {
                var (sin, cos) = MathF.SinCos(turn * Maths.Radians);
                // The minus sends petals towards the bar, upwards once hung; they are widest at
                // 0.55 of their reach.
                Vector3 foot = new(0, 1.25f, normal.Z * 0.006f), way = new(sin, -cos, 0), side = new Vector3(cos, sin, 0) * (reach * 0.2f);
                shape.Face(foot, foot + way * (reach * 0.55f) - side, foot + way * reach, foot + way * (reach * 0.55f) + side, normal);
            }
    }

    static Material Cloth()
    {
        var material = new Material("Ondara/Cloth") { Name = "Banner" };
        material.SetKeyword("_WIND_ON", true);
        material.Set("_WindStrength", 0.05f);
        material.Set("_WindMaxSway", 0.16f);
        return material;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => cloth = null;
}
