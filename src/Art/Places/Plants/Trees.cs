/*
 * Builds the meshes of trees, bushes and palms, with fewer parts the farther away they are seen.
 * Broad, Bush and Dead describe a crown, from which Trunk takes where its boughs end and Leaves
 * where its sprays lie. Palm bends a stem of its own and hangs it with Frond. Each build starts
 * its dice anew from a fixed seed, so a form comes out alike each time, but a draw added, dropped
 * or moved reshapes what the same dice shape after it.
 */
namespace Diya.Art;

/// <summary>Trees and bushes, each in its forms for near and far.</summary>
static class Trees
{
    const float Near = 42, Middle = 110, Far = 330;

    static readonly Colour bark = new(0.36f, 0.27f, 0.21f);

    /// <summary>Where leaves are, and how they go from the shade below to the light on top.</summary>
    readonly record struct Crown(Vector3 Middle, Vector3 Reach, Colour Dark, Colour Light);

    public static Plant Broad(string name, int seed, float height, float spread, Colour dark, Colour light)
    {
        // A height of 10 puts the crown's middle at 6.8 and its reach at 3 up and down, so it
        // spans 3.8 to 9.8.
        var crown = new Crown(new(0, height * 0.68f, 0), new(spread, height * 0.30f, spread), dark, light);
        Action<Shape> Form(int around, int boughs, int sprays, float size) => shape =>
        {
            Trunk(shape, new(seed), crown, around, boughs);
            Leaves(shape, new(seed), crown, sprays, size * spread);
        };
        // Fewer sprays must be larger to fill the same crown: 34 of 0.56 times the spread near by,
        // 6 of 0.98 far off.
        return new(name, Greenery.Foliage, (Near, Form(7, 4, 34, 0.56f)), (Middle, Form(4, 0, 14, 0.74f)), (Far, Form(3, 0, 6, 0.98f)))
        {
            Girth = 0.45f, Shade = spread * 1.25f,
        };
    }

    public static Plant Bush(string name, Colour dark, Colour light)
    {
        var crown = new Crown(new(0, 0.5f, 0), new(1.1f, 0.7f, 1.1f), dark, light);
        return new(name, Greenery.Foliage, (Near, shape => Leaves(shape, new(5), crown, 9, 0.8f)),
            (Middle, shape => Leaves(shape, new(5), crown, 4, 1)))
        {
            Shade = 1.8f,
        };
    }

    public static Plant Dead(string name)
    {
        var crown = new Crown(new(0, 5.5f, 0), new(4, 2.5f, 4), bark, bark);
        return new(name, static () => Stone.Plain, (Near, shape => Trunk(shape, new(6), crown, 6, 7)),
            (Far, shape => Trunk(shape, new(6), crown, 3, 4)))
        {
            Girth = 0.4f, Shade = 1.6f,
        };
    }

    public static Plant Palm(string name) =>
        new(name, Greenery.Fronds, (Near, static shape => Palm(shape, 6, 12, 8)), (Middle, static shape => Palm(shape, 4, 9, 3)),
            (Far, static shape => Palm(shape, 3, 7, 2)))
        {
            Girth = 0.28f, Shade = 2.6f, AboveWater = (0.25f, 2.2f),
        };

    static void Trunk(Shape shape, Random dice, Crown crown, int around, int boughs)
    {
        // The fork lies a little below the crown: with its middle at 6.8 and a reach of 3, at 6.8
        // - 3.45 = 3.35.
        var fork = new Vector3(0.25f, crown.Middle.Y - crown.Reach.Y * 1.15f, -0.15f);
        (Vector3, float) root = (Vector3.Down * 0.6f, 0.78f), tip = (crown.Middle + Vector3.Up * (crown.Reach.Y * 0.4f), 0);
        shape.Paint(bark);
        if (boughs == 0) shape.Tube(around, 1, (root.Item1, 0.55f), tip);
        else shape.Tube(around, 1, root, (Vector3.Up * 0.6f, 0.43f), (fork, 0.32f), tip);
        for (var i = 0; i < boughs; i++)
        {
            // Boughs share the full turn evenly. Each strays by at most a fifth of a step, so two
            // neighbours stay at least 0.6 of a step apart.
            var way = Greenery.Heading((i + dice.Between(-0.2f, 0.2f)) / boughs) * (crown.Reach.X * dice.Between(0.6f, 0.8f));
            var end = crown.Middle + way + Vector3.Up * (crown.Reach.Y * dice.Between(-0.2f, 0.5f));
            var start = fork + Vector3.Up * dice.Between(-0.5f, 0.9f);
            shape.Tube(Math.Min(around, 4), 1, (start, 0.2f), (Vector3.Lerp(start, end, 0.4f) + way * 0.2f, 0.13f), (end, 0));
        }
    }

    /// <summary>Sprays lie evenly over the crown, each facing more or less outwards, and are lit as one round body.</summary>
    static void Leaves(Shape shape, Random dice, Crown crown, int sprays, float size)
    {
        const float GoldenTurn = 0.381966f;
        // Larger sprays sit deeper, so that their edges don't swell the crown: at 0.56 of its
        // reach they lie at about 0.65 of the way out, at 0.98 at about 0.39.
        var depth = 1 - 0.62f * size / crown.Reach.X;
        for (var i = 0; i < sprays; i++)
        {
            // Equal steps in height cover equal areas of a ball. They end above -0.55, which
            // leaves the underside open and keeps the root below from a negative number.
            var up = 1 - 1.55f * (i + 0.5f) / sprays;
            var way = Greenery.Heading(i * GoldenTurn) * MathF.Sqrt(1 - up * up) + Vector3.Up * up;
            var middle = crown.Middle + Vector3.Scale(way, crown.Reach) * (depth * dice.Between(0.85f, 1.2f));
            var turn = Quaternion.Look(way, Vector3.Up) * Quaternion.FromAngles(dice.Between(-30, 30), dice.Between(-30, 30), dice.Between(-40, 40));
            var own = dice.Between(-0.14f, 0.14f);
            int Corner(float x, float y)
            {
                var place = middle + turn * new Vector3(x, y * 0.85f, 0) * size;
                var off = place - crown.Middle;
                // Without the spray's own shift, the blend is 1 at the crown's top, 0.55 at its
                // middle and 0.1 at its foot.
                shape.Paint(Colour.Lerp(crown.Dark, crown.Light, 0.55f + 0.45f * off.Y / crown.Reach.Y + own));
                // With 0.499 the first corner gets 0.001 and not 0. Plant.MakeMeshes takes a zero
                // coordinate for bark and would move that corner to the picture's middle.
                return shape.Add(place, (off.Normalised + Vector3.Up * 0.8f).Normalised, new(x * 0.499f + 0.5f, y * 0.499f + 0.5f));
            }
            shape.Square(Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1));
        }
    }

    static void Palm(Shape shape, int around, int fronds, int leaflets)
    {
        var dice = new Random(7);
        var top = new Vector3(1.3f, 8, 0);
        shape.Paint(new Colour(0.45f, 0.37f, 0.29f));
        shape.Tube(around, 1, (Vector3.Down * 0.4f, 0.32f), (new(0.55f, 2.4f, 0), 0.2f), (new(1.1f, 5.4f, 0), 0.16f), (top, 0.13f));
        for (var i = 0; i < fronds; i++)
        {
            var way = Greenery.Heading((i + dice.Between(-0.3f, 0.3f)) / fronds) * dice.Between(3, 3.8f);
            // High and low fronds take turns, which gives the head two layers.
            Frond(shape, top, way, i % 2 == 0 ? 3.6f : 1.6f, leaflets, Colour.Parse("#2C4A26"), Colour.Parse("#6C9440"));
        }
    }

    /// <summary>A rib that rises and hangs over, with pointed leaflets to both sides.</summary>
    public static void Frond(Shape shape, Vector3 foot, Vector3 way, float rise, int leaflets, Colour dark, Colour light)
    {
        var reach = way.Length;
        var side = Vector3.Cross(way, Vector3.Up) * 0.2f;
        // The fall grows with the square of the share and overtakes the rise: for a reach of 3.4
        // and a rise of 3.6, the rib is highest at about 0.62 of its length and ends 0.71 above
        // its foot.
        Vector3 Rib(float share) => foot + way * share + Vector3.Up * (rise * share - reach * 0.85f * share * share);
        int Corner(Vector3 place, Colour colour) => shape.Paint(colour).Add(place, Vector3.Up);
        for (var i = 0; i < leaflets; i++)
        {
            float from = (float)i / leaflets, to = (i + 1f) / leaflets, wide = 0.45f + 0.65f * MathF.Sin((from + to) / 2 * MathF.PI);
            foreach (var hand in (float[])[-1, 1])
                shape.Triangle(Corner(Rib(from), dark), Corner(Rib(to), dark),
                    Corner(Rib(to) + side * (hand * wide) + Vector3.Down * (reach * 0.1f), light));
        }
    }
}
