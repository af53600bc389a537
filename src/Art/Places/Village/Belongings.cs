namespace Diya.Art;

/// <summary>The villagers' things, which they hang up, store and stack, and which show that people live here.</summary>
static class Belongings
{
    /// <summary>From further off, in metres, small things are left out.</summary>
    const float SeenWithin = 70;

    static readonly Colour stone = new(0.62f, 0.54f, 0.50f), wood = new(0.36f, 0.24f, 0.16f), clay = new(0.70f, 0.36f, 0.22f);
    static readonly Colour straw = new(0.80f, 0.66f, 0.34f), linen = new(0.86f, 0.78f, 0.62f);
    static readonly Colour[] dyes = [new(0.95f, 0.60f, 0.12f), new(0.70f, 0.14f, 0.18f), linen, new(0.14f, 0.50f, 0.48f)];

    /// <summary>Pennants and lanterns on a rope that spans a street along X, high enough for riders and cameras.</summary>
    [Template("Places/Festoon")]
    static void Festoon(SceneObject festoon)
    {
        const int Knots = 20;
        const float Half = 4.6f, Top = 5.6f, Sag = 0.9f, Hanging = 0.5f;
        static Vector3 Rope(int knot)
        {
            var across = 2f * knot / Knots - 1;
            return new(across * Half, Top - Sag * (1 - across * across), 0);
        }

        foreach (var x in (float[])[-Half, Half])
        {
            var pole = new SceneObject("Pole", festoon) { LocalPosition = Vector3.Right * x };
            pole.Post(0.12f, Top);
            Raise(pole, static works => works.Plain.Paint(wood).Pillar(Vector3.Zero, 5, (-0.3f, 0.09f), (Top + 0.2f, 0.05f)));
        }
        Lamps.Shine(festoon.Child("Light"), Rope(Knots / 2) + Vector3.Down * 0.3f, halo: 2.4f, light: 1.15f);
        var rope = festoon.Child("Rope");
        Raise(rope, static works =>
        {
            works.Plain.Paint(wood).Tube(3, 1, [.. Enumerable.Range(0, Knots / 2 + 1).Select(static knot => (Rope(2 * knot), 0.015f))]);
            for (var knot = 1; knot < Knots; knot++)
                if (knot % 4 == 2) Lantern(works, Rope(knot) + Vector3.Down * 0.06f);
                else Pennant(works.Plain.Paint(dyes[knot % 5 % dyes.Length]), Rope(knot));
        });
        GivesWay.Past(festoon, rope, (new(-Half, Top - Sag - Hanging, -0.2f), new(Half, Top, 0.2f)));
    }

    static void Pennant(Shape cloth, Vector3 knot)
    {
        var half = Vector3.Right * 0.17f;
        var tip = knot + Vector3.Down * 0.5f;
        foreach (var side in (Vector3[])[Vector3.Forward, Vector3.Back]) cloth.Face(knot - half, knot + half, tip, tip, side);
    }

    /// <summary>
    /// A round lantern of red paper between two gilt rings, whose top is at a place. By night light and paper add up; by day the paper is darker
    /// than its paint, as all is that has a flame behind it.
    /// </summary>
    internal static void Lantern(Works works, Vector3 top)
    {
        const int Sides = 12;
        const float Height = 0.42f, Narrow = 0.09f, Wide = 0.21f;
        works.Gilt.Lathe(top, 8, (0, Narrow + 0.01f), (0.05f, 0.06f), (0.06f, 0));
        works.Gilt.Lathe(top + Vector3.Down * (Height + 0.04f), 8, (0, 0), (0.02f, 0.06f), (0.05f, Narrow + 0.01f));
        var paper = works.Lights;
        // By the picture of a lit window: darker away from the flame.
        (float Share, float FromFlame)[] rings = [(0, 0.9f), (0.12f, 0.78f), (0.32f, 0.64f), (0.55f, 0.55f), (0.8f, 0.66f), (1, 0.8f)];
        int Corner(int side, (float Share, float FromFlame) ring)
        {
            var (sin, cos) = MathF.SinCos(ring.Share * MathF.PI);
            var way = Greenery.Heading((float)side / Sides);
            // Ribs of bamboo show as lines where the paper lies on them.
            paper.Paint(new Colour(1.35f, 0.24f, 0.1f) * ((side % 2 == 0 ? 0.78f : 1) * (0.7f + 0.3f * sin)));
            return paper.Add(top + way * Maths.Lerp(Narrow, Wide, MathF.Sqrt(sin)) + Vector3.Down * (ring.Share * Height),
                (way * (sin + 0.3f) + Vector3.Up * cos).Normalised, new(0.5f, 0.22f + ring.FromFlame));
        }
        for (var ring = 0; ring + 1 < rings.Length; ring++)
            for (var side = 0; side < Sides; side++)
                paper.Square(Corner(side, rings[ring]), Corner(side + 1, rings[ring]), Corner(side + 1, rings[ring + 1]), Corner(side, rings[ring + 1]));
    }

    /// <summary>Water jars, a sack and a chest, as they stand against a wall.</summary>
    [Template("Places/Stores")]
    static void Stores(SceneObject stores)
    {
        stores.Post(0.7f, 1.5f);
        Raise(stores, static works =>
        {
            Jar(works.Plain.Paint(clay), new(-0.45f, 0, -0.15f), 1.15f);
            Jar(works.Plain.Paint(clay * 0.75f), new(-0.55f, 0, 0.55f), 0.7f);
            works.Plain.Paint(linen * 0.8f).Lathe(new Vector3(0.15f, 0, 0.55f), 7, (0, 0.28f), (0.25f, 0.33f), (0.5f, 0.24f), (0.52f, 0.28f));
            works.Plain.Paint(dyes[0]).Lathe(new Vector3(0.15f, 0, 0.55f), 7, (0.5f, 0.26f), (0.66f, 0));
            works.Turned(15, () =>
            {
                works.Plain.Paint(wood).Block(new(0.1f, -0.1f, -0.6f), new(0.9f, 0.55f, 0.1f));
                works.Plain.Paint(wood * 1.4f).Block(new(0.06f, 0.55f, -0.64f), new(0.94f, 0.65f, 0.14f));
                Jar(works.Plain.Paint(dyes[3]), new(0.5f, 0.65f, -0.25f), 0.45f);
            });
        });
    }

    static void Jar(Shape shape, Vector3 foot, float height) => shape.Lathe(
        Matrix.From(foot, Quaternion.Identity, Vector3.One * height), 9,
        (-0.05f, 0.17f), (0.3f, 0.36f), (0.6f, 0.38f), (0.85f, 0.15f), (1, 0.22f), (0.88f, 0));

    /// <summary>A red lacquer box on a post, under a gilt roof, with its slot towards Z.</summary>
    [Template("Places/LetterBox")]
    static void LetterBox(SceneObject box)
    {
        Raise(box, static works =>
        {
            works.Plain.Paint(stone).Lathe(Vector3.Zero, 8, (-0.2f, 0.34f), (0.14f, 0.32f), (0.22f, 0.12f));
            works.Plain.Paint(wood).Pillar(Vector3.Zero, 6, (0.1f, 0.09f), (1.05f, 0.07f));
            works.Plain.Paint(dyes[0]).Block(new(-0.34f, 1, -0.28f), new(0.34f, 1.06f, 0.28f));
            works.Plain.Paint(dyes[1]).Block(new(-0.3f, 1.06f, -0.24f), new(0.3f, 1.66f, 0.24f));
            works.Plain.Paint(wood * 0.2f).Block(new(-0.2f, 1.46f, -0.25f), new(0.2f, 1.52f, 0.25f));
            works.Plain.Paint(linen).Block(new(-0.14f, 1.18f, -0.25f), new(0.14f, 1.36f, 0.25f));
            works.Plain.Paint(dyes[0]).Lathe(Vector3.Zero, 8, (1.66f, 0.5f), (1.76f, 0.26f), (1.94f, 0.06f), (2.1f, 0));
        });
        GivesWay.Past(box, box, (new(-0.34f, 0, -0.28f), new(0.34f, 2.1f, 0.28f)));
    }

    [Template("Places/Haystack")]
    static void Haystack(SceneObject stack)
    {
        stack.Post(1.3f, 3.2f);
        Works.Raise(stack, stone, (0, static works =>
        {
            works.Plain.Paint(straw * 0.75f).Lathe(Vector3.Zero, 11, (-0.4f, 1.2f), (1.3f, 1.45f));
            works.Plain.Paint(straw * 0.9f).Lathe(Vector3.Zero, 11, (1.15f, 1.65f), (2.1f, 1.05f));
            works.Plain.Paint(straw).Lathe(Vector3.Zero, 11, (2, 1.2f), (2.8f, 0.3f), (3.1f, 0));
            works.Plain.Paint(wood).Pillar(Vector3.Zero, 4, (2.9f, 0.05f), (3.7f, 0.03f));
        }));
    }

    /// <summary>A lotus strewn in coloured powder on level paving, to welcome whoever arrives.</summary>
    [Template("Places/Rangoli")]
    static void Rangoli(SceneObject floor) => Raise(floor, static works =>
    {
        (int Petals, float From, float To, Colour Dye)[] rings =
            [(32, 2.5f, 3, linen), (16, 1.5f, 2.5f, dyes[1]), (16, 1, 1.8f, dyes[0]), (8, 0.35f, 1.1f, linen), (8, 0, 0.5f, dyes[3])];
        foreach (var (number, (petals, from, to, dye)) in rings.Index())
            for (var petal = 0; petal < petals; petal++)
            {
                var middle = petal + number % 2 * 0.5f;
                Vector3 At(float aside, float away) => Greenery.Heading((middle + aside) / petals) * away + Vector3.Up * (0.004f + 0.001f * number);
                var widest = Maths.Lerp(from, to, 0.55f);
                works.Floor.Paint(dye * 1.35f).Face(At(0, from), At(-0.42f, widest), At(0, to), At(0.42f, widest), Vector3.Up);
            }
    });

    static void Raise(SceneObject thing, Action<Works> build) => Works.Raise(thing, stone, (SeenWithin, build), (0, static _ => { }));
}
