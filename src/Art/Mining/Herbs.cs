/*
 * Builds herbs, growing or picked, from a table that pairs a key with a method for one shoot and
 * the numbers for setting shoots out. Growing winds the shoots outwards from the middle and Picked
 * ties three together; both call the kind's method with a foot and a tip, and give null for an
 * unknown key. The shoot methods draw with Stem, Blossom and Leaf, and Made turns the result into
 * a template whose copies share one mesh. Leaf and the material from Living also serve the fruit
 * and the loose leaves of the effects.
 */
namespace Diya.Art;

/// <summary>The six herbs, 0.6 high. Each has an outline and a colour of its own, so that they are told apart from ten metres.</summary>
static class Herbs
{
    const float GoldenTurn = 0.381966f;

    static readonly Colour dark = Colour.Parse("#2F6A34"), fresh = Colour.Parse("#8FD468");

    /// <summary>How one shoot is made, from its foot to its tip, and how many stand how far apart.</summary>
    sealed record Kind(Action<Shape, Vector3, Vector3> Shoot, int Shoots, float Spread, float Shortest);

    /// <summary>
    /// Shoots has to be 2 or more, because Growing divides by one less than it.
    /// </summary>
    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["tulsi"] = new(Tulsi, Shoots: 7, Spread: 0.24f, Shortest: 0.44f),
        ["babuna"] = new(Babuna, Shoots: 9, Spread: 0.30f, Shortest: 0.34f),
        ["shata"] = new(Shata, Shoots: 9, Spread: 0.40f, Shortest: 0.30f),
        ["rishi"] = new(Rishi, Shoots: 4, Spread: 0.32f, Shortest: 0.20f),
        ["jivanti"] = new(Jivanti, Shoots: 6, Spread: 0.28f, Shortest: 0.44f),
        ["brahmi"] = new(Brahmi, Shoots: 11, Spread: 0.42f, Shortest: 0.14f),
    };

    /// <summary>It shines a little by itself, to be found at night.</summary>
    public static Material Living()
    {
        var material = new Material("Qel/Mineral") { Name = "Herbs and fruit" };
        material.Set("_GlowStrength", 0.6f);
        material.Set("_AmbientBrightness", 1.25f);
        material.Set("_Cull", 0);
        return material;
    }

    public static Template? Growing(string key) => !kinds.TryGetValue(key, out var kind) ? null : Made(key, shape =>
    {
        for (var i = 0; i < kind.Shoots; i++)
        {
            // The square root spaces the shoots evenly over the area of the plant instead of
            // crowding the middle. Of seven, the first gets 0, the fourth 0.71 and the last 1.
            var outward = MathF.Sqrt((float)i / (kind.Shoots - 1));
            var aside = Greenery.Heading(i * GoldenTurn) * (kind.Spread * outward);
            kind.Shoot(shape, aside * 0.3f, aside + Vector3.Up * float.Lerp(0.6f, kind.Shortest, outward));
            Leaf(shape, Vector3.Zero, Greenery.Heading((float)i / kind.Shoots) * 0.34f + Vector3.Up * 0.08f, 0.08f, dark, dark * 1.5f);
        }
    });

    /// <summary>Three shoots with a tie around them.</summary>
    public static Template? Picked(string key) => !kinds.TryGetValue(key, out var kind) ? null : Made(key, shape =>
        shape.Within(Matrix.From(Vector3.Down * 0.12f, Quaternion.Identity, Vector3.One * 0.55f), () =>
        {
            for (var i = 0; i < 3; i++) kind.Shoot(shape, Vector3.Zero, Greenery.Heading(i / 3f) * 0.12f + Vector3.Up * 0.5f);
            // At the top of the tie, 0.12 up, a straight stem is 0.029 from the middle and so runs
            // inside its radius of 0.05.
            shape.Paint(Colour.Parse("#D8B070")).Lathe(Vector3.Zero, 5, (0.06f, 0.04f), (0.12f, 0.05f));
        }));

    static Template Made(string name, Action<Shape> build)
    {
        var mesh = MiningArt.Model(name, build);
        return new(name, root => root.Show(mesh, Resources.Load<Material>("Mining/Living")));
    }

    /// <summary>Pairs of leaves under a purple spike.</summary>
    static void Tulsi(Shape shape, Vector3 foot, Vector3 tip)
    {
        Stem(shape, foot, tip);
        for (var leaf = 0; leaf < 6; leaf++)
        {
            // The float division leaf / 2f counts half turns, while leaf / 2 is a whole division
            // that numbers the pair. Leaves 0 and 1 thus point opposite ways, and 2 and 3 do so a
            // quarter turn further on; tip.X varies this from shoot to shoot.
            var way = Greenery.Heading(leaf / 2f + leaf / 2 * 0.25f + tip.X) * (0.2f - 0.015f * leaf) + Vector3.Up * 0.03f;
            Leaf(shape, Vector3.Lerp(foot, tip, 0.3f + leaf / 2 * 0.18f), way, 0.06f, dark, fresh);
        }
        shape.Paint(Colour.Parse("#A050C8"))
            .Tube(4, 1, (Vector3.Lerp(foot, tip, 0.72f), 0.012f), (Vector3.Lerp(foot, tip, 0.8f), 0.032f), (tip, 0));
    }

    /// <summary>A white daisy.</summary>
    static void Babuna(Shape shape, Vector3 foot, Vector3 tip)
    {
        Stem(shape, foot, tip);
        Blossom(shape, tip, tip - foot + tip.Flat, petals: 8, length: 0.115f, Colour.Parse("#FFF0C0"), Colour.White);
        shape.Paint(Colour.Parse("#FFC020")).Ball(tip, new(0.036f, 0.026f, 0.036f), 5, 2);
    }

    /// <summary>A pale feather with red berries.</summary>
    static void Shata(Shape shape, Vector3 foot, Vector3 tip)
    {
        var rib = tip - foot;
        var pale = Colour.Parse("#9CF0C8");
        // The slight tilt off the upright matters for the middle shoot, whose rib points straight
        // up: crossed with plain Up it would give no side at all.
        var side = Vector3.Cross(rib, Vector3.Up + Vector3.Right * 0.1f).Normalised;
        for (var pair = 1; pair <= 6; pair++)
            foreach (var hand in (float[])[-1, 1])
                Leaf(shape, foot + rib * (pair / 7f), side * (hand * (0.15f - 0.017f * pair)) + rib * 0.18f, 0.02f, pale * 0.55f, pale);
        shape.Paint(Colour.Parse("#F03838")).Ball(Vector3.Lerp(foot, tip, 0.7f) + Vector3.Up * 0.03f, Vector3.One * 0.032f, 4, 2);
    }

    /// <summary>A lacquered cap with a yellow rim.</summary>
    static void Rishi(Shape shape, Vector3 foot, Vector3 tip)
    {
        var cap = tip + Vector3.Down * 0.08f;
        var wide = 0.09f + 0.24f * tip.Y;
        shape.Paint(Colour.Parse("#E8D0A0")).Tube(5, 1, (foot * 2, 0.05f), (cap, 0.032f));
        shape.Paint(Colour.Parse("#FFD060")).Lathe(cap, 8, (0, 0), (-0.01f, wide), (0.022f, wide * 0.92f));
        shape.Paint(Colour.Parse("#D84820")).Lathe(cap, 8, (0.022f, wide * 0.92f), (0.062f, wide * 0.55f), (0.08f, 0));
    }

    /// <summary>Pink bells that hang from a bowed stem.</summary>
    static void Jivanti(Shape shape, Vector3 foot, Vector3 tip)
    {
        // The small push forward gives the middle shoot, which has no sideways part, a direction
        // to bow in.
        var bow = (tip.Flat + Vector3.Forward * 0.01f).Normalised * 0.15f;
        Stem(shape, foot, tip);
        Stem(shape, tip, tip + bow + Vector3.Down * 0.03f);
        Leaf(shape, foot, (tip - foot) * 0.6f + bow, 0.05f, dark, fresh);
        // The first bell hangs at the very end of the second stem above, so the two expressions
        // have to change together.
        foreach (var bell in (Vector3[])[tip + bow + Vector3.Down * 0.03f, Vector3.Lerp(foot, tip, 0.8f) + bow * 0.45f])
            shape.Paint(Colour.Parse("#FF78B0")).Lathe(bell, 5, (-0.13f, 0.075f), (-0.09f, 0.046f), (-0.03f, 0.04f), (0, 0));
    }

    /// <summary>A mound of round leaves with violet stars.</summary>
    static void Brahmi(Shape shape, Vector3 foot, Vector3 tip)
    {
        var teal = Colour.Parse("#38B090");
        var pad = tip with { Y = tip.Y * 0.7f };
        Stem(shape, foot, tip);
        Blossom(shape, pad, Vector3.Up + tip.Flat * 2, petals: 3, length: 0.16f, teal * 0.6f, teal);
        Blossom(shape, tip, Vector3.Up + tip.Flat * 2, petals: 5, length: 0.075f, Colour.White, Colour.Parse("#7868FF"));
    }

    static void Stem(Shape shape, Vector3 foot, Vector3 tip) => shape.Paint(dark).Tube(3, 1, (foot, 0.012f), (tip, 0.007f));

    /// <summary>
    /// Lays the petals in a ring around Up, lifted by 0.15 into a shallow cup, then turns them to
    /// where the flower looks. Dividing the width by the number of petals keeps them from crowding:
    /// 8 petals of 0.115 each get a half width of 0.024.
    /// </summary>
    static void Blossom(Shape shape, Vector3 heart, Vector3 looks, int petals, float length, Colour inner, Colour outer)
    {
        var turn = Quaternion.FromTo(Vector3.Up, looks.Normalised);
        for (var petal = 0; petal < petals; petal++)
        {
            var way = turn * (Greenery.Heading((float)petal / petals) + Vector3.Up * 0.15f) * length;
            Leaf(shape, heart, way, length * 1.7f / petals, inner, outer, looks);
        }
    }

    /// <summary>A lozenge from its stalk. It is lit as the ground is, from whichever side it is seen.</summary>
    public static void Leaf(Shape shape, Vector3 stalk, Vector3 way, float halfWidth, Colour from, Colour to, Vector3? faces = null)
    {
        // The way must not run parallel to the direction faced, or the cross product is zero and
        // the leaf has no width. Blossom passes where its flower looks, so that the petals lie
        // flat in the flower.
        var side = Vector3.Cross(way, faces ?? Vector3.Up).Normalised * halfWidth;
        var widest = stalk + way * 0.6f + Vector3.Up * (halfWidth * 0.3f);
        var between = Colour.Lerp(from, to, 0.6f);
        shape.Square(Corner(stalk, from), Corner(widest + side, between), Corner(stalk + way, to), Corner(widest - side, between));

        int Corner(Vector3 place, Colour colour) => shape.Paint(colour.WithAlpha(1)).Add(place, Vector3.Up);
    }
}
