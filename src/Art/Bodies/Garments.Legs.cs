namespace Diya.Art;

// Trousers, shoes and boots.
public static partial class Garments
{
    public static void Trousers(this Shape shape, Anatomy body, Detail detail, string seat = "_Color_Primary")
    {
        shape.Follow = body.Figure.Trunk;
        // Best in the colour of a shirt that falls over it: where a thigh pushes through, that looks like a fold.
        shape.Paint(seat, 0.9f);
        var hips = Heights(detail, -0.008f, [0.86f, 0.93f, 1.01f], [0.88f, 1.01f], [0.88f, 1.01f]);
        shape.Wrap(body.Trunk, Forms.Around(Pick(detail, 12, 7, 5)), 0.35f, Vector3.Forward, hips, 0.02f, 0.006f);
        // Near by the thighs run up into the seat; cut off below it, they would look like a doll's.
        var thigh = Heights(detail, 0, [0.985f, 0.90f, 0.76f, 0.58f, 0.505f], [0.90f, 0.70f, 0.505f], [0.90f, 0.505f]);
        shape.Mirror(() => Leg(shape, body, detail, "_Color_Leather_Secondary", 0.008f, thigh), Figure.Other);
        Belt(shape, body, detail);
    }

    public static void LowerLegs(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Leather_Secondary", float thick = 0.008f) =>
        shape.Mirror(() => Leg(shape, body, detail, slot, thick,
            Heights(detail, 0, [0.505f, 0.45f, 0.36f, 0.25f, 0.12f], [0.505f, 0.36f, 0.12f], [0.505f, 0.12f])), Figure.Other);

    static void Leg(Shape shape, Anatomy body, Detail detail, string slot, float thick, Vector3[] path)
    {
        shape.Follow = body.Figure.Leg;
        shape.Paint(slot);
        for (var i = 0; i < path.Length; i++) path[i].X = 0.098f;
        shape.Wrap(body.Leg, Forms.Around(Pick(detail, 8, 5, 3)), 0.2f, Vector3.Forward, path, 0.02f, thick);
    }

    /// <summary>Soft shoes, for under long skirts, and leggings of the skirt's cloth: where a knee pushes through, it looks like a fold.</summary>
    public static void Shoes(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        shape.Mirror(() =>
        {
            Leg(shape, body, detail, "_Color_Primary", 0.004f, Heights(detail, 0, [0.58f, 0.44f, 0.07f], [0.22f, 0.07f], [0.22f, 0.07f]));
            Foot(shape, body, detail, 6);
        }, Figure.Other);
    }

    /// <summary>Only the leggings.</summary>
    public static void Leggings(this Shape shape, Anatomy body, Detail detail)
    {
        var path = Heights(detail, 0, [0.58f, 0.38f, 0.11f], [0.51f, 0.11f], [0.51f, 0.11f]);
        shape.Mirror(() => Leg(shape, body, detail, "_Color_Primary", 0.004f, path), Figure.Other);
    }

    /// <summary>Only the shoes, up to the ankle.</summary>
    public static void Slippers(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        shape.Mirror(() =>
        {
            Leg(shape, body, detail, "_Color_Leather_Tertiary", 0.010f, Upright(0, 0.135f, 0.06f));
            Foot(shape, body, detail, 6);
        }, Figure.Other);
    }

    /// <summary>Boots to the calf, with a gold rim.</summary>
    public static void Boots(this Shape shape, Anatomy body, Detail detail) => shape.Mirror(() =>
    {
        var shaft = Heights(detail, 0, [0.30f, 0.22f, 0.14f, 0.07f], [0.28f, 0.07f], [0.26f, 0.05f]);
        Leg(shape, body, detail, "_Color_Leather_Tertiary", 0.013f, shaft);
        Foot(shape, body, detail, 8);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        Vector3[] rim = Upright(0, 0.315f, 0.285f);
        rim[0].X = rim[1].X = 0.098f;
        shape.Wrap(body.Leg, Forms.Around(8), 0.2f, Vector3.Forward, rim, 0.02f, 0.017f);
    }, Figure.Other);

    static void Foot(Shape shape, Anatomy body, Detail detail, int finely)
    {
        shape.Follow = body.Figure.Leg;
        shape.Paint("_Color_Leather_Primary", 0.66f);
        var around = Forms.Around(Pick(detail, finely, 5, 4));
        Vector3[] path = [.. (detail == Detail.Near ? (float[])[-0.058f, -0.01f, 0.07f, 0.145f] : [-0.055f, 0.15f])
            .Select(z => new Vector3(0.108f, 0.030f, z))];
        var first = shape.Corners.Count;
        shape.Wrap(body.Leg, around, 0.12f, Vector3.Up, path, 0.02f, 0.008f);
        shape.Dome(body.Leg, path[^1], Vector3.Forward, Vector3.Up, around, 0.12f, 90, 1, 0.008f);
        shape.Dome(body.Leg, path[0], Vector3.Back, Vector3.Up, around, 0.12f, 90, 1, 0.008f);
        shape.Flatten(first, 0);
    }
}
