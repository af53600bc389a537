/*
 * Builds free-standing pieces for the halls on the object that a template hands over. Stone and
 * metal go through Works.Raise, what shines is a mesh of painted corners shown by HallLights, and
 * Shine adds the lamp and glow that reach the surroundings. Heights count from the foot of the
 * piece at 0. Where a box for Solid or GivesWay is written apart from the shape, the two have to
 * change together.
 */
namespace Diya.Art;

/// <summary>The furniture of the halls.</summary>
static class HallFurniture
{
    static readonly Colour stone = new(0.56f, 0.5f, 0.5f), iron = new(0.2f, 0.2f, 0.24f), azure = Colour.Parse("#6ECEE8");

    /// <summary>A ring of light on a round stone, low enough to walk onto.</summary>
    [Template("Places/Dais")]
    static void Dais(SceneObject dais)
    {
        const float Radius = 2.2f, Top = 0.06f;
        Works.Raise(dais, stone, (0, static works =>
        {
            works.Floor.Slab(24, static _ => Radius + 0.7f, 0, Top);
            works.Gilt.FlatRing(Radius + 0.7f, Radius + 0.5f, Top + 0.01f);
        }));
        HallLights.Show(dais.Child("Rings"), HallLights.Still, static shape =>
        {
            shape.Paint(azure.WithAlpha(0.25f)).FlatRing(Radius, 0, Top + 0.01f);
            // The rings lie 0.01 above the faint disc, because surfaces in one plane would
            // flicker; the outermost runs from 2.2 in to 2.11.
            foreach (var ring in (float[])[Radius, 1.5f, 0.6f]) shape.Paint(azure).FlatRing(ring, ring - 0.09f, Top + 0.02f);
        });
        // Bright at the foot alone: whoever stands in it is seen through it.
        HallLights.Beam(dais, azure.WithAlpha(0.4f), (Top, Radius), (0.8f, Radius));
        HallLights.Beam(dais, azure.WithAlpha(0.14f), (Top, Radius), (3.2f, Radius));
        Shine(dais, Vector3.Up * 1.6f, azure, reach: 10);
    }

    /// <summary>Stones that fell from the roof.</summary>
    [Template("Places/Rubble")]
    static void Rubble(SceneObject heap)
    {
        heap.Post(0.9f, 1.8f);
        Works.Raise(heap, stone, (0, static works =>
        {
            // A fixed seed gives the same heap at each build. A draw added, dropped or moved
            // changes the stones after it too.
            var dice = new Random(4);
            for (var i = 0; i < 9; i++)
            {
                var size = i == 0 ? 1.5f : dice.Between(0.3f, 0.9f);
                // Stone 0 lies in the middle, the others go round it in steps of 47 degrees.
                // Centres sit at a quarter of the size, but half the thickness is 0.35 of it, so
                // untilted the stone of 1.5 sinks 0.15 into the floor.
                var at = Quaternion.About(Vector3.Up, i * 47) * new Vector3(0, size * 0.25f, i == 0 ? 0 : dice.Between(0.9f, 2));
                var fall = Matrix.From(at, Quaternion.FromAngles(dice.Between(-25, 25), dice.Between(0, 90), dice.Between(-25, 25)), Vector3.One);
                var shape = i % 3 == 0 ? works.Carved : works.Walls;
                shape.Within(fall, () => shape.Board(Vector3.Zero, new(size, size * 0.7f, size * 0.8f)));
            }
        }));
    }

    /// <summary>A cluster of cold, shining stones.</summary>
    [Template("Places/ShiningStones")]
    static void ShiningStones(SceneObject cluster)
    {
        var light = Colour.Parse("#56E0C8");
        void Grow(Shape shape)
        {
            for (var i = 0; i < 6; i++)
            {
                // The first stone stands nearly upright at 2.6; the others grow longer and lean
                // further as they go, from 1.12 at 27 degrees to 2.0 at 39.
                var (length, lean) = i == 0 ? (2.6f, 4) : (0.9f + 0.22f * i, 24 + 3 * i);
                var place = Matrix.From(Vector3.Zero, Quaternion.FromAngles(lean, i * 71, 0), Vector3.One);
                shape.Lathe(place, 5, (0, length * 0.09f), (length * 0.75f, length * 0.13f), (length, 0));
            }
        }

        cluster.Post(0.6f, 2.4f);
        var stones = cluster.Child("Stones");
        GivesWay.Past(cluster, stones, (new(-0.5f, 0, -0.5f), new(0.5f, 2.4f, 0.5f)));
        Works.Raise(stones, stone, (0, works => Grow(works.Plain.Paint(light * 0.6f))));
        // The same stones once more, 4 percent larger, so that the clear skin lies outside the
        // solid ones instead of in their faces.
        var sheen = new SceneObject("Sheen", stones) { LocalScale = Vector3.One * 1.04f };
        HallLights.Show(sheen, HallLights.Still, shape => Grow(shape.Paint(light.WithAlpha(0.35f))));
        Shine(cluster, Vector3.Up * 1.4f, light, reach: 7);
    }

    /// <summary>An anvil as high as a house, with a glowing bar on it.</summary>
    [Template("Places/GreatAnvil")]
    static void GreatAnvil(SceneObject anvil)
    {
        var heat = Colour.Parse("#FF7A26");
        anvil.Solid(new(-2.6f, 0, -1.7f), new(2.6f, 3.4f, 1.7f));
        var look = anvil.Child("Iron");
        Works.Raise(look, stone, (0, static works =>
        {
            works.Carved.Block(new(-2.6f, 0, -1.7f), new(2.6f, 0.6f, 1.7f));
            works.Gilt.Block(new(-1.05f, 1.5f, -0.65f), new(1.05f, 1.75f, 0.65f));
            var metal = works.Plain.Paint(iron);
            metal.Block(new(-1.8f, 0.6f, -1.1f), new(1.8f, 1.1f, 1.1f));
            metal.Block(new(-1, 1.1f, -0.6f), new(1, 2.4f, 0.6f));
            metal.Block(new(-2.5f, 2.4f, -0.95f), new(1.8f, 3.4f, 0.95f), bottom: true);
            // Lathe builds upward, so the quarter turn lays the horn along +X: it leaves the
            // block's end at 1.8, midway up its side, and comes to a point at 4.
            metal.Lathe(Matrix.From(new(1.8f, 2.9f, 0), Quaternion.FromAngles(0, 0, -90), Vector3.One), 8, (0, 0.5f), (1.1f, 0.36f), (2.2f, 0));
        }));
        // Half its thickness of 0.3 below 3.55 is 3.4, the top of the anvil, so the bar rests on
        // it.
        HallLights.Show(look.Child("Bar"), HallLights.Still, shape => shape.Paint(heat).Board(new(-0.3f, 3.55f, 0), new(2.4f, 0.3f, 0.5f)));
        GivesWay.Past(anvil, look, (new(-2.6f, 0, -1.1f), new(2.6f, 3.4f, 1.1f)));
        Shine(anvil, new(0, 4, -1.5f), heat, reach: 12);
    }

    /// <summary>A tower with a fire in its mouth, which looks to -Z.</summary>
    [Template("Places/Furnace")]
    static void Furnace(SceneObject furnace)
    {
        const float Half = 3, Shoulder = 5;
        (Vector3 Min, Vector3 Max) walls = (new(-Half, 0, -Half), new(Half, Shoulder, Half));
        // One box serves as solid, as wall and as the part that gives way; the tower above 5 lies
        // outside it.
        furnace.Solid(walls.Min, walls.Max);
        Works.Raise(furnace, stone, (0, works =>
        {
            works.Walls.Block(walls.Min, walls.Max);
            works.Tower(Vector3.Up * Shoulder, Half - 0.4f, 9, 8);
            works.Niche(new(0, 0.4f, -Half - 0.02f), 1.7f, 3.8f);
        }));
        GivesWay.Past(furnace, furnace.Child("Form 0"), walls);
        Shine(furnace, new(0, 2, -Half - 1), Colour.Parse("#FF6A1E"), reach: 14);
    }

    /// <summary>
    /// Lamp and glow share one point and colour. The reach sizes both, so 10 gives a glow of radius
    /// 3.5, while their strengths stay the same for each piece.
    /// </summary>
    static void Shine(SceneObject place, Vector3 at, Colour colour, float reach)
    {
        var heart = new SceneObject("Light", place) { LocalPosition = at };
        heart.Add<Light>(light =>
        {
            light.Colour = colour;
            light.Intensity = 1.6f;
            light.Range = reach;
        });
        heart.Add<Glow>(glow =>
        {
            glow.Colour = colour;
            glow.Radius = reach * 0.35f;
            glow.Intensity = 0.35f;
            glow.Flicker = 0.06f;
        });
    }
}
