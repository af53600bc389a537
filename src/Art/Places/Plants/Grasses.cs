/*
 * Makes tufts, flowers and ferns as Plants, each with a full form for close by and a sparser one
 * for farther off. The forms are drawn from single triangles by Blades and Bloom, or by
 * Trees.Frond for ferns. Blades and Bloom start their own Random from a fixed seed, so a form
 * comes out the same each time it is built.
 */
namespace Diya.Art;

/// <summary>Grass and herbs up to the knee. They are lit as the ground is, so that they do not stand out where they come into view.</summary>
static class Grasses
{
    /// <summary>The distance from which the tallest of it is seen, in metres.</summary>
    public const float Reach = 48;

    static readonly Colour pollen = Colour.Parse("#F0B030");

    /// <summary>
    /// The far form has fewer but wider blades, to cover about as much: 13 times 0.035 is 0.46, and
    /// 4 times 0.1 is 0.4.
    /// </summary>
    public static Plant Tuft(string name, float height, Colour foot, Colour tip) => new(name, Greenery.Blades,
        (18, shape => Blades(shape, 13, height, 0.035f, foot, tip)),
        (height > 0.5f ? Reach : 36, shape => Blades(shape, 4, height, 0.1f, foot, tip)));

    public static Plant Flowers(string name, Colour leaves, Colour petals) => new(name, Greenery.Blades,
        (18, shape => Bloom(shape, 6, 0.07f, leaves, petals)),
        (Reach, shape => Bloom(shape, 2, 0.11f, leaves, petals)));

    public static Plant Fern(string name, Colour dark, Colour light)
    {
        Action<Shape> Form(int fronds, int leaflets) => shape =>
        {
            // Without the cast the division would be between whole numbers, and every frond would
            // head the same way.
            for (var i = 0; i < fronds; i++)
                Trees.Frond(shape, Vector3.Zero, Greenery.Heading((float)i / fronds) * 0.9f, 1.15f, leaflets, dark, light);
        };
        return new(name, Greenery.Blades, (16, Form(6, 4)), (36, Form(4, 2)));
    }

    static void Blades(Shape shape, int count, float height, float halfWidth, Colour foot, Colour tip)
    {
        var dice = new Random(3);
        for (var i = 0; i < count; i++)
        {
            var way = Greenery.Heading((float)i / count);
            Vector3 root = way * dice.Between(0.05f, 0.45f), side = Greenery.Heading(dice.NextSingle()) * halfWidth;
            var end = root + (Vector3.Up + way * dice.Between(0.1f, 0.45f)) * (height * dice.Between(0.6f, 1.1f));
            // The root sinks only after the tip is worked out from it, so the blade's height above
            // the ground stays as planned.
            root.Y -= 0.05f;
            shape.Paint(foot);
            int left = shape.Add(root - side, Vector3.Up), right = shape.Add(root + side, Vector3.Up);
            // Two corners wear the foot's colour and the last one the tip's, so the blade shades
            // from one to the other. The next blade has to paint the foot again.
            shape.Triangle(left, right, shape.Paint(tip).Add(end, Vector3.Up));
        }
    }

    /// <summary>Each flower stands on a stem and looks a little outwards. From close by one sees its petals.</summary>
    static void Bloom(Shape shape, int heads, float size, Colour leaves, Colour petals)
    {
        const int Petals = 5;
        // Closeness is read from the number of heads: the form with 6 gets full petals, the one
        // with 2 does not.
        var isClose = heads > 2;
        Blades(shape, heads, 0.3f, size / 2, leaves * 0.8f, leaves * 1.3f);
        var dice = new Random(4);
        for (var i = 0; i < heads; i++)
        {
            var way = Greenery.Heading((float)i / heads);
            var head = way * dice.Between(0.15f, 0.5f) + Vector3.Up * dice.Between(0.24f, 0.42f);
            // The stem starts at 0.7 of the head's distance from the middle, just under the
            // ground, and so leans outwards.
            var foot = (head * 0.7f) with { Y = -0.05f };
            var side = Greenery.Heading((float)i / heads + 0.25f) * (size * 0.14f);
            shape.Paint(leaves);
            shape.Triangle(shape.Add(foot - side, Vector3.Up), shape.Add(foot + side, Vector3.Up), shape.Add(head, Vector3.Up));

            var heart = shape.Paint(Colour.Lerp(petals, pollen, 0.7f) * 0.8f).Add(head, Vector3.Up);
            shape.Paint(petals);
            for (var petal = 0; petal < Petals; petal++)
            {
                int Rim(float aside, float reach)
                {
                    var away = Greenery.Heading((petal + aside) / Petals) * (size * reach);
                    // The rim is raised into a cup, then lowered on the outer side and lifted on
                    // the inner. With a size of 0.07 and a reach of 1 the outermost point lies
                    // 0.0175 below the heart and the innermost 0.0525 above.
                    return shape.Add(head + away + Vector3.Up * (size * 0.25f * reach - 0.5f * Vector3.Dot(away, way)), Vector3.Up);
                }
                if (!isClose)
                {
                    // From afar five triangles close into a plain pentagon.
                    shape.Triangle(heart, Rim(0, 1), Rim(1, 1));
                    continue;
                }
                var tip = Rim(0, 1);
                // A near petal is two triangles that share its tip; it fills 0.84 of its fifth of
                // the circle, which leaves gaps between petals.
                shape.Triangle(heart, Rim(-0.42f, 0.8f), tip);
                shape.Triangle(heart, tip, Rim(0.42f, 0.8f));
            }
        }
    }
}
