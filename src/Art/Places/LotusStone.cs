/*
 * Builds a stepped lotus out of flat slabs, each standing on the one below, and lays thin gilt
 * bands over their tops. Outlines are functions from an angle in radians to a radius, so Slab
 * serves for round steps and petalled ones alike. Lotus gives the sizes, and its own Ring draws
 * the bands.
 */
namespace Diya.Art;

/// <summary>A lotus of red stone to stand on, on a round step five metres across.</summary>
static class LotusStone
{
    /// <summary>How high above its own place it ends.</summary>
    public const float Height = 0.34f;

    static readonly Colour garnet = new(0.34f, 0.13f, 0.16f);

    public static void Lotus(this Works works)
    {
        works.Floor.Slab(28, _ => 2.5f, 0, 0.12f);
        works.Plain.Paint(garnet);
        // The cosine's size swells 24 times in a turn, so there are 24 petals; a reach of 1.75
        // grows to about 1.87 at their tips. Side counts of 120 and 96 give 5 and 4 sides to each
        // petal, which keeps them all alike.
        static float Petals(float turn, float reach) => reach * (1 + 0.07f * MathF.Sqrt(MathF.Abs(MathF.Cos(turn * 12))));
        works.Plain.Slab(120, turn => Petals(turn, 1.75f), 0.12f, Height - 0.02f);
        works.Plain.Slab(96, turn => Petals(turn, 1.3f), Height - 0.02f, Height);
        // Lines of gilt follow the petals.
        Ring(turn => Petals(turn, 1.69f), 0.06f, Height - 0.016f, 120);
        // Bands float 0.004 above the slab beneath, since faces at one height would flicker.
        Ring(turn => Petals(turn, 1.24f), 0.06f, Height + 0.004f, 96);
        Ring(_ => 0.90f, 0.05f, Height + 0.004f, 40);
        Ring(_ => 0.78f, 0.03f, Height + 0.004f, 40);

        void Ring(Func<float, float> reach, float wide, float height, int around)
        {
            for (var i = 0; i < around; i++)
            {
                Vector3 At(int i, float less)
                {
                    var turn = i * MathF.Tau / around;
                    return new(MathF.Cos(turn) * (reach(turn) - less), height, MathF.Sin(turn) * (reach(turn) - less));
                }
                works.Gilt.Face(At(i, 0), At(i + 1, 0), At(i + 1, wide), At(i, wide), Vector3.Up);
            }
        }
    }

    /// <summary>A flat stone of any round outline, from one height to another.</summary>
    public static void Slab(this Shape shape, int around, Func<float, float> reach, float low, float high)
    {
        Vector3 At(int i, float height)
        {
            var turn = i * MathF.Tau / around;
            return new(MathF.Cos(turn) * reach(turn), height, MathF.Sin(turn) * reach(turn));
        }
        // The top is a fan around this one corner, and no underside is made.
        var middle = shape.Add(new(0, high, 0), Vector3.Up);
        for (var i = 0; i < around; i++)
        {
            Vector3 a = At(i, low), b = At(i + 1, low), c = At(i + 1, high), d = At(i, high);
            // The sum of two foot corners points away from the axis, which Face needs only to
            // choose its normal's sign.
            shape.Face(a, b, c, d, (a + b) with { Y = 0 });
            shape.Triangle(middle, shape.Add(d, Vector3.Up), shape.Add(c, Vector3.Up));
        }
    }
}
