/*
 * Builds single monuments, each from a solid, forms drawn through Works.Raise and, where a method
 * calls for it, boxes for GivesWay.Past. Raise also hands the bounds of the first form to
 * TooClose.WatchSlim, so the pillars are watched without a call here, while the wide portal has to
 * ask for itself. What is to stay apart from the stone, such as the spire's beacon and the
 * portal's slab and light, hangs from children of its own. Portal also calls Veil and Shimmer for
 * the mesh and material of its veil.
 */
namespace Diya.Art;

/// <summary>Spires, pillars, portals and other monuments in the open, and their ruins.</summary>
static class Monuments
{
    static readonly Colour stone = new(0.62f, 0.52f, 0.49f), weathered = new(0.52f, 0.52f, 0.47f);

    /// <summary>A shrine with lights on every side, which shows the way by night.</summary>
    [Template("Places/Spire")]
    static void Spire(SceneObject spire)
    {
        const float Width = 2.2f, Foot = Width * 1.19f, Base = Width * 1.6f, Floor = 1.1f;
        spire.Solid(new(-Base, -2, -Base), new(Base, 6, Base));
        // Makes the builder for one form. Both share the terrace and niches, and only the tower
        // takes isFar, so the outline at the foot stays the same when the forms change places.
        Action<Works> Form(bool isFar) => works =>
        {
            works.Terrace(new(-Base, -2, -Base), new(Base, Floor, Base));
            works.Tower(Vector3.Up * Floor, Width, 11, isFar ? 6 : 11, isFar);
            works.AllRound(4, () =>
            {
                works.Niche(new(0, Floor, -Foot), 0.45f, 1.7f);
                foreach (var x in (float[])[-2.6f, -1.3f, 1.3f, 2.6f]) works.Niche(new(x, 0.35f, -Base - 0.02f), 0.14f, 0.45f);
            });
        };
        var tower = spire.Child("Tower");
        // The near form serves up to 40, the last one all beyond, and its 0 is never compared.
        // FormByDistance leaves the near form only past 40 * 1.06 = 42.4 and takes it up again at
        // 40, so a camera at the border does not make them flicker.
        Works.Raise(tower, stone, (40, Form(isFar: false)), (0, Form(isFar: true)));
        // The whole tower is handed over instead of Form 0, since either of the two forms may be
        // the one shown.
        GivesWay.Past(spire, tower, (new(-Base, -2, -Base), new(Base, Floor, Base)), (new(-Foot, Floor, -Foot), new(Foot, 9, Foot)));
        var beacon = spire.Child("Beacon");
        beacon.LocalPosition = Vector3.Up * (Floor + 13.4f);
        beacon.Add<Glow>(glow =>
        {
            glow.Radius = 2.6f;
            glow.Intensity = 0.7f;
            glow.Flicker = 0.05f;
        });
    }

    [Template("Places/Pillar")]
    static void Pillar(SceneObject pillar)
    {
        pillar.Post(0.55f, 5);
        Works.Raise(pillar, weathered, (0, static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 8, (-1, 0.66f), (0.5f, 0.66f), (0.65f, 0.44f), (4.2f, 0.38f), (4.5f, 0.6f));
            works.Carved.Block(new(-0.68f, 4.5f, -0.68f), new(0.68f, 5.1f, 0.68f), bottom: true);
        }));
        GivesWay.Past(pillar, pillar.Child("Form 0"), (new(-0.45f, -1, -0.45f), new(0.45f, 5.1f, 0.45f)));
    }

    /// <summary>A stump, and beside it the drum that fell from it.</summary>
    [Template("Places/BrokenPillar")]
    static void BrokenPillar(SceneObject pillar)
    {
        pillar.Post(0.55f, 2.4f);
        Works.Raise(pillar, weathered, (0, static works =>
        {
            // The lower three pairs are those of the whole pillar, so that both look like the same
            // work. The last radius of 0 closes the broken top.
            works.Walls.Pillar(Vector3.Zero, 8, (-1, 0.66f), (0.5f, 0.66f), (0.65f, 0.44f), (2, 0.42f), (2.25f, 0));
            // Tipped by 86 degrees, the drum lies almost flat. Its axis starts only 0.1 above the
            // ground and its radius is 0.4, so it is partly sunk in. Both its ends close at radius
            // 0, as both can be seen.
            var fallen = Matrix.From(new(0.7f, 0.1f, 0.5f), Quaternion.FromAngles(86, 50, 0), Vector3.One);
            works.Walls.Within(fallen, () => works.Walls.Pillar(Vector3.Zero, 8, (-0.05f, 0), (0, 0.4f), (1.5f, 0.38f), (1.6f, 0)));
        }));
    }

    [Template("Places/Banner")]
    static void Banner(SceneObject banner) => Banners.Raise(banner);

    /// <summary>An arch for travellers, with a veil of light in it. The way through it runs along Z.</summary>
    [Template("Places/Portal")]
    static void Portal(SceneObject portal)
    {
        const float Opening = 1.9f, Half = 2.8f, Top = 5.6f, Deep = 0.4f;
        var light = Colour.Parse("#6ECEE8");
        var arch = new CuspedArch(Opening, Spring: 2.5f, Half, Top, Deep);
        var look = portal.Child("Arch");
        Works.Raise(portal.Child("Slab"), stone, (0, static works => works.Floor.Slab(20, static _ => 3.6f, -0.5f, 0.02f)));
        // With its ledge the arch is 6.1 wide, over the 4.8 that WatchSlim allows, so Raise sets
        // no watch on it and the direct call to TooClose.Watch below is needed.
        Works.Raise(look, new(0.46f, 0.46f, 0.58f), (0, works =>
        {
            arch.Build(works.Walls, 0);
            works.Carved.Block(new(-Half - 0.25f, Top, -Deep - 0.2f), new(Half + 0.25f, Top + 0.6f, Deep + 0.2f), bottom: true);
            works.Kiosk(Vector3.Up * (Top + 0.6f), 0.55f, 1.8f);
            works.AllRound(2, () => arch.Line(works.Gilt, 0, 0.13f));
        }));
        (Vector3 Min, Vector3 Max) left = (new(-Half, -1, -Deep), new(-Opening, Top, Deep)), right = (new(Opening, -1, -Deep), new(Half, Top, Deep));
        // Two piers leave the opening free to walk through. Left holds the smaller X and both
        // share height and depth, so left.Min and right.Max also span the whole arch.
        portal.Solid(left.Min, left.Max);
        portal.Solid(right.Min, right.Max);
        // Whoever has just come through it would be seen through the veil, if at all.
        GivesWay.Past(portal, look, (left.Min, right.Max));
        // Nor is it to fill the picture of somebody who stands beside it.
        TooClose.Watch(look, Bounds.FromCorners(left.Min, right.Max));
        look.Child("Veil").Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Veil(arch, light);
            renderer.Material = Shimmer();
        });
        var heart = portal.Child("Light");
        heart.LocalPosition = Vector3.Up * 2.2f;
        heart.Add<Light>(lamp =>
        {
            lamp.Colour = light;
            lamp.Intensity = 1.5f;
            lamp.Range = 11;
        });
        heart.Add<Glow>(glow =>
        {
            glow.Colour = light;
            glow.Radius = 4.5f;
            glow.Intensity = 0.35f;
            glow.Flicker = 0.06f;
        });
    }

    /// <summary>Thin in the middle and bright along the stone.</summary>
    static Mesh Veil(CuspedArch arch, Colour light)
    {
        const float Thin = 0.25f;
        var veil = new Shape();
        var edge = arch.Edge();
        var middle = Corner(new(0, arch.Spring), Thin);
        // A fan around one middle point at the height of the spring; the remainder joins the last
        // edge point to the first. It fills the opening properly only while straight lines from
        // that middle reach the whole edge without leaving it.
        for (var i = 0; i < edge.Length; i++) veil.Triangle(middle, Corner(edge[i], 1), Corner(edge[(i + 1) % edge.Length], 1));
        return veil.ToMesh("Veil");

        // Adds a point and returns its index. The strength becomes its alpha, 0.25 in the middle
        // and 1 at the stone, and blends between them. The texture repeats every 4 metres; adding
        // one moves x = -1.9 from -0.475 to 0.525.
        int Corner(Vector2 at, float strength) => veil.Paint(light.WithAlpha(strength)).Add(at, Vector3.Back, at / 4 + Vector2.One);
    }

    static Material Shimmer()
    {
        var material = new Material("OFX/FX") { Name = "Veil" };
        // Noise below about 0.13 becomes clear and above about 0.66 full; 0.5 gives 0.7. That
        // leaves real gaps between the wisps.
        material.MainTexture = Noise.Bake(64, static (x, y) => Colour.White.WithAlpha(Maths.Clamp01(1.9f * Noise.At(x, y, 4, 3, 5) - 0.25f)));
        material.Set("_UvScroll", new Vector4(0.03f, -0.12f, 0, 0));
        return material;
    }

    /// <summary>A gilt urn on a plinth, with a flame in its mouth.</summary>
    [Template("Places/Urn")]
    static void Urn(SceneObject urn)
    {
        urn.Post(0.5f, 1.6f);
        Works.Raise(urn, stone, (0, static works =>
        {
            works.Carved.Block(new(-0.5f, -0.3f, -0.5f), new(0.5f, 0.6f, 0.5f));
            // Heights count from the plinth's top at 0.6. After the lip at 0.88 the profile drops
            // to the axis at 0.8, a shallow bowl at 1.4 under the flame at 1.5.
            works.Gilt.Lathe(Vector3.Up * 0.6f, 12, (0, 0.22f), (0.08f, 0.13f), (0.3f, 0.38f), (0.55f, 0.42f),
                (0.75f, 0.18f), (0.88f, 0.27f), (0.8f, 0));
        }));
        Lamps.Lantern(urn.Child("Flame"), Vector3.Up * 1.5f);
    }
}
