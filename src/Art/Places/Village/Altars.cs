/*
 * Builds two templates out of blocks and turned profiles, in which each pair is a height along the
 * axis and the radius there. Altar raises stone and gilt together, with Wheel adding rims and
 * spokes, and then lights its own fire and a faint glow near the hub. GreatUrn adds only a light
 * above its lip.
 */
namespace Diya.Art;

/// <summary>The altars at which gear is offered to the fire. Both are used from the south.</summary>
public static class Altars
{
    static readonly Colour stone = new(0.56f, 0.47f, 0.46f), ember = Colour.Parse("#FFB04A");

    /// <summary>A table of stone with a bowl of fire, before a gilt wheel that stands on edge.</summary>
    [Template("Places/Altar")]
    static void Altar(SceneObject altar)
    {
        // The wheel's longest spokes reach 1.6 from here, so the lowest tip is at 1.15, just clear
        // of the table top at 1.12.
        var hub = new Vector3(0, 2.75f, 0.75f);
        altar.Solid(new(-1.5f, 0, -0.8f), new(1.5f, 1.4f, 1.1f));
        Works.Raise(altar, stone, (0, works =>
        {
            works.Walls.Block(new(-1.5f, -0.3f, -0.8f), new(1.5f, 0.3f, 1.1f));
            works.Carved.Block(new(-1.2f, 0.3f, -0.55f), new(1.2f, 0.95f, 0.95f));
            works.Walls.Block(new(-1.4f, 0.95f, -0.7f), new(1.4f, 1.12f, 1.05f), bottom: true);
            foreach (var x in (float[])[-0.7f, 0, 0.7f]) works.Niche(new(x, 0.4f, -0.57f), 0.13f, 0.4f);
            // The last pair drops from the lip to 0.22 on the axis, which closes the bowl at a
            // height of 1.34, just below the fire at 1.36.
            works.Gilt.Lathe(new Vector3(0, 1.12f, -0.1f), 12, (0, 0.2f), (0.07f, 0.12f), (0.2f, 0.36f), (0.3f, 0.44f), (0.22f, 0));
            works.Gilt.Pillar(new(0, 1.12f, hub.Z), 8, (0, 0.26f), (0.15f, 0.1f), (0.5f, 0.07f));
            Wheel(works.Gilt, hub);
        }));
        GivesWay.Past(altar, altar, (new(-1.5f, 0, -0.8f), new(1.5f, hub.Y + 1.6f, 1.1f)));
        Lamps.Fire(altar.Child("Fire"), new(0, 1.36f, -0.1f), 0.55f, 1.2f);
        var heart = altar.Child("Heart");
        heart.LocalPosition = hub + Vector3.Back * 0.2f;
        heart.Add<Glow>(glow =>
        {
            glow.Colour = ember;
            glow.Radius = 2.2f;
            glow.Intensity = 0.4f;
            glow.Flicker = 0.04f;
        });
    }

    static void Wheel(Shape gilt, Vector3 hub)
    {
        // A lathe turns about Y, and the quarter turn about X lays that axis along Z, so that the
        // rims stand upright.
        var facing = Matrix.From(hub, Quaternion.FromAngles(90, 0, 0), Vector3.One);
        // The profile ends where it began, which makes each rim a closed ring: 1.15 runs from a
        // radius of 1.08 to 1.22.
        foreach (var rim in (float[])[1.15f, 0.5f])
            gilt.Lathe(facing, 28, (0, rim - 0.07f), (-0.07f, rim), (0, rim + 0.07f), (0.07f, rim), (0, rim - 0.07f));
        for (var spoke = 0; spoke < 16; spoke++)
        {
            // Sixteen steps of 22.5 degrees fill the circle, and turning about Z keeps the spokes
            // in the plane of the rims.
            var turned = Matrix.From(hub, Quaternion.FromAngles(0, 0, spoke * 22.5f), Vector3.One);
            gilt.Lathe(turned, 5, (0.5f, 0.02f), (0.8f, 0.075f), (1.15f, 0.02f), (1.26f, 0.07f), (spoke % 2 == 0 ? 1.6f : 1.42f, 0));
        }
    }

    /// <summary>Where the great urn and its fire stand, from one corner to the other.</summary>
    public static readonly (Vector3 Min, Vector3 Max) UrnAndFire = (new(-0.9f, 0, -0.9f), new(0.9f, 4, 0.9f));

    /// <summary>Taller than a man. Its fire is the station's.</summary>
    [Template("Places/GreatUrn")]
    static void GreatUrn(SceneObject urn)
    {
        urn.Post(0.95f, 2);
        Works.Raise(urn, stone, (0, static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 8, (-0.3f, 1.05f), (0.2f, 1.05f), (0.2f, 0.8f), (0.45f, 0.75f), (0.45f, 0));
            // The lip, 1.55 above a foot at 0.45, comes to 2, as high as the post; the last pair
            // closes the inside below it.
            works.Gilt.Lathe(Vector3.Up * 0.45f, 20,
                (0, 0.45f), (0.14f, 0.26f), (0.45f, 0.68f), (0.8f, 0.84f), (1.1f, 0.72f), (1.3f, 0.44f), (1.55f, 0.62f), (1.4f, 0));
        }));
        Lamps.Shine(urn.Child("Light"), Vector3.Up * 2.3f, 1.4f, 1);
        GivesWay.Past(urn, urn.Child("Form 0"), UrnAndFire);
    }
}
