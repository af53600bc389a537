/*
 * Raises the caverns of a map and draws its minimap. Raise sets the air and one sun for the whole
 * map, builds the cavern's meshes once, and then gives each site an object with colliders, those
 * shared meshes and, for a camp, its furniture. The meshes are in the cavern's own coordinates, so
 * the site's position alone puts them in place. Without a screen the vault is still built, because
 * people collide with it, while the other cavern meshes and the rock texture are left out. Picture
 * needs none of these objects, only the sites and CavernForm.
 */
using SkiaSharp;

namespace Diya.Art;

/// <summary>A map of caverns under a mountain: one form, placed many times, of which only the one with the camera in it is drawn.</summary>
public static class Caverns
{
    /// <summary>More than a cavern is wide, and less than the way to the next.</summary>
    const float SeenWithin = 120;

    /// <summary>
    /// Colliders and camp hang on the cavern itself and the rest of the scenery on Near, so the
    /// change of form by distance touches only what is under Near.
    /// </summary>
    public static void Raise(SceneObject root, IEnumerable<CavernSite> sites)
    {
        root.Child("Air").Add<CavernAir>();
        root.Child("Light from above").LocalAngles = new(58, 35, 0);
        root.Child("Light from above")
            .Add<Light>(static light =>
            {
                light.Shape = LightShape.Sun;
                light.Colour = new(1, 0.88f, 0.72f);
                light.Intensity = 0.62f;
                // The vault closes overhead, and with shadows it could keep this light from
                // everything below.
                light.ThrowsShadows = false;
            });
        // Built whether or not there is a screen, since AddColliders takes its walls from this
        // mesh.
        var vault = MiningArt.Model("Cavern", CavernModels.Vault);
        var rock = new Material("Lit") { Name = "Cavern rock", MainTexture = Engine.Options.Screen == ScreenKind.None ? null : Rock() };
        rock.Set("_Brightness", 1.25f);
        var (parts, standing) = Engine.Options.Screen == ScreenKind.None ? ([], []) : (Parts(vault, rock), Standing());
        foreach (var site in sites)
        {
            var cavern = new SceneObject(site.At, root) { LocalPosition = site.Position };
            AddColliders(cavern, vault);
            var (near, far) = (cavern.Child("Near"), cavern.Child("Far"));
            Dress(near, parts);
            foreach (var (mesh, min, max) in standing)
            {
                var stone = near.Child(mesh.Name);
                stone.Show(mesh, rock);
                // The box is in the cavern's coordinates, like the mesh, and tells where the stone
                // can stand before a camera.
                GivesWay.Past(near, stone, (min, max));
            }
            // Nothing is ever put under Far, so a cavern beyond the distance shows no rock at all.
            cavern.Add<FormByDistance>(forms => forms.Forms = [(SeenWithin, near), (0, far)]);
            if (site.IsCamp) Pitch(cavern.Child("Camp"));
        }
    }

    /// <summary>For the minimap: north up, each cavern a pool of stone in the dark.</summary>
    public static Texture Picture(IEnumerable<CavernSite> sites, Vector3 origin, float side)
    {
        const int Pixels = 2048, Corners = 72;
        // Path and paints are disposed when the method returns, so the drawing has to be finished
        // within Texture.Draw.
        using var outline = new SKPathBuilder();
        // Height 0 on the wall is the edge of the floor, so the map follows the same outline as
        // the vault.
        outline.AddPoly([.. Enumerable.Range(0, Corners).Select(static i => CavernForm.OnWall((float)i / Corners, 0))
            .Select(static at => new SKPoint(at.X, at.Z))]);
        using var floor = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true };
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1.2f, Color = SKColor.Parse("#9A8E9E") };
        return Texture.Draw(Pixels, Pixels, canvas =>
        {
            canvas.Clear(SKColor.Parse("#13111C"));
            foreach (var site in sites)
            {
                // Without this the scale and shift of one site would pile onto the next.
                canvas.ResetMatrix();
                canvas.Scale(Pixels / side, -Pixels / side);
                // Works in metres, with Z turned over because pixels count downwards. With a side
                // of 1024, a site 256 east and 256 north of the origin lands at pixel 512, 1536.
                // Line widths are metres too.
                canvas.Translate(site.Position.X - origin.X, site.Position.Z - origin.Z - side);
                // Set anew for each site, since the columns below leave the same paint dark.
                fill.Color = SKColor.Parse(site.IsCamp ? "#54463F" : "#3E3A50");
                canvas.DrawPath(floor, fill);
                canvas.DrawPath(floor, line);
                canvas.DrawCircle(0, 0, 5, line);
                fill.Color = SKColor.Parse("#1E1B2A");
                foreach (var (place, radius) in CavernForm.Columns) canvas.DrawCircle(place.X, place.Z, radius, fill);
            }
        });
    }

    static (Mesh Mesh, Material Material)[] Parts(Mesh vault, Material rock) =>
    [
        (vault, rock), (MiningArt.Model("Floor", CavernModels.Floor), rock), (MiningArt.Model("Stones", CavernModels.Stones), rock),
        (MiningArt.Model("Paving", CavernModels.Paving), Stone.Floor), (MiningArt.Model("Lights", CavernModels.Lights), Shining()),
    ];

    /// <summary>The stones that hide people. Each is a model of its own, since it gives way to a camera behind it.</summary>
    static (Mesh Mesh, Vector3 Min, Vector3 Max)[] Standing()
    {
        // Has to match the last height in CavernModels.Column, or the box and the column part
        // ways.
        const float Top = 21;
        return
        [
            .. CavernForm.Columns.Select(static (column, number) =>
            {
                var (place, radius) = column;
                // Its foot is as wide again by half, and there it hides nobody's head.
                Vector3 half = new(radius, 0, radius);
                // For a radius of 2 at (10, 0, 5) the box runs from (8, 0, 3) to (12, 21, 7).
                return (MiningArt.Model($"Column {number}", shape => CavernModels.Column(shape, place, radius)), place - half, place + half + Vector3.Up * Top);
            }),
            .. Enumerable.Range(0, CavernModels.StonesByTheWall).Select(static number =>
            {
                var mesh = MiningArt.Model($"Stone {number}", shape => CavernModels.StoneByTheWall(shape, number));
                return (mesh, mesh.Bounds.Min, mesh.Bounds.Max);
            }),
        ];
    }

    /// <summary>Cloudy stone with fine cracks.</summary>
    static Texture Rock()
    {
        const int Size = 512;
        var clouds = Noise.Sheet(Size, 6, 5, 31);
        var cracks = Noise.Sheet(Size, 5, 4, 32);
        var grain = Noise.Sheet(Size, 128, 2, 33);
        return Noise.Bake(Size, (x, y) =>
        {
            // A crack runs where its noise crosses one half, and is gone 0.009 to either side. The
            // second factor breaks the lines up: no cracks where the clouds are below 0.375, full
            // ones from 0.625. Swapping x and y draws another pattern from the same sheet.
            var crack = Maths.Clamp01(1 - MathF.Abs(cracks.At(x, y) - 0.5f) * 110) * Maths.Clamp01(clouds.At(y, x) * 4 - 1.5f);
            // The fall of the clouds over two pixels along the diagonal, which looks like light
            // from one side. At the edge it reads slightly beyond 1.
            var relief = (clouds.At(x, y) - clouds.At(x + 2f / Size, y + 2f / Size)) * 2.2f;
            // With clouds and grain at 0.5 and no relief this gives 0.7, and 0.35 in the middle of
            // a full crack.
            var grey = (0.42f + 0.36f * clouds.At(x, y) + 0.2f * grain.At(x, y) + relief) * (1 - 0.5f * crack);
            return new(grey, grey * 0.97f, grey);
        });
    }

    /// <summary>A material that shows the colours of its corners, whatever light there is.</summary>
    static Material Shining()
    {
        var material = new Material("OFX/FX") { Name = "Cavern lights", Queue = 2000 };
        // Writing depth lets a crystal hide what lies behind it.
        material.Set("_ZWrite", 1);
        return material;
    }

    static void Dress(SceneObject near, (Mesh Mesh, Material Material)[] parts)
    {
        foreach (var (mesh, material) in parts) near.Child(mesh.Name).Show(mesh, material);
        // The halo is drawn in from the wall as the glow-worms are, and raised a metre, so that
        // the rock does not cut it.
        foreach (var (place, colour) in CavernForm.Glimmers)
            Lights.Halo(new("Glimmer", near) { LocalPosition = place * 0.93f + Vector3.Up }, colour, radius: 6, intensity: 0.3f);
        near.Child("Dust").LocalPosition = Vector3.Up * 3;
        Lights.Stream(near.Child("Dust"), rate: 14, Lights.Lake.WithAlpha(0.5f), radius: 22, size: new(0.05f, 0.12f), life: new(5, 9));
    }

    static void AddColliders(SceneObject cavern, Mesh vault)
    {
        cavern.Child("Floor").Add<BoxCollider>(static floor =>
        {
            floor.Size = new(110, 2, 110);
            // The box is 2 metres thick, so a middle one metre down puts its top at 0, level with
            // the drawn floor.
            floor.Centre = Vector3.Down;
        });
        cavern.Child("Walls").Add<MeshCollider>(walls => walls.Set(vault));
        foreach (var (place, radius) in CavernForm.Columns)
            new SceneObject("Column", cavern) { LocalPosition = place }
                .Add<CapsuleCollider>(column =>
                {
                    column.Radius = radius * 1.2f;
                    column.Height = 30;
                    // Reaches from 6 metres below the floor to 24 above it, which buries the
                    // rounded lower end; people meet a straight side.
                    column.Centre = Vector3.Up * 9;
                });
    }

    static void Pitch(SceneObject camp)
    {
        const float DaisHeight = 0.48f;
        // The dais and all that belongs to it are placed from this point, so they move together.
        var warden = new Vector3(-30.6f, 0, 29.4f);
        (string Template, Vector3 Place, float Facing)[] things =
        [
            ("Tent", new(-17, 0, 3), 100), ("Tent", new(15, 0, 13), 225), ("Tent", new(18, 0, -4), 285), ("Stores", new(10, 0, 18), 200),
            ("Stores", new(-15, 0, -5), 60), ("Banner", new(-3.5f, 0, 19), 0), ("Banner", new(3.5f, 0, 19), 180),
            ("StandingLamp", new(-5.4f, 0, 3.4f), 0), ("StandingLamp", new(5.4f, 0, 3.4f), 0),
            ("StandingLamp", warden + new Vector3(3.4f, 0, 0.6f), 0), ("StandingLamp", warden + new Vector3(-2.6f, 0, -2.4f), 0),
            ("Pillar", warden + new Vector3(2.2f, 0, 4), 0), ("BrokenPillar", warden + new Vector3(-4.2f, 0, 0.8f), 0),
        ];
        foreach (var (template, place, facing) in things)
            Resources.Load<Template>("Places/" + template)!.Make(camp).SetLocalPlace(place, Quaternion.About(Vector3.Up, facing));
        // Two steps, each low enough to be walked up.
        foreach (var (width, height) in ((float, float)[])[(3.8f, DaisHeight / 2), (2.6f, DaisHeight)])
        {
            var step = new SceneObject("Dais", camp) { LocalPosition = warden };
            step.Show(MiningArt.Model("Dais", shape => Block(shape.Paint(new Colour(0.6f, 0.58f, 0.6f)), width, height)), Stone.Floor);
            step.Add<BoxCollider>(block =>
            {
                block.Size = new(width, height, width);
                block.Centre = Vector3.Up * (height / 2);
            });
        }
    }

    static void Block(Shape shape, float width, float height)
    {
        // Half the diagonal of the square, at an eighth of a turn, so the sides lie along X and Z
        // and match the box collider: a width of 3.8 gives corners at 1.9 each way. Number 4 comes
        // round to number 0.
        Vector3 Corner(int number) => Greenery.Heading((number + 0.5f) / 4) * (width / MathF.Sqrt(2));
        var top = Vector3.Up * height;
        for (var side = 0; side < 4; side++)
        {
            var one = Corner(side);
            var next = Corner(side + 1);
            shape.Facet(top / 2, one, next, one + top, metresOfPicture: 4);
            shape.Facet(top / 2, next, next + top, one + top, metresOfPicture: 4);
            // Each side adds a quarter of the top; the underside is left open, as it rests on the
            // floor.
            shape.Facet(top / 2, one + top, next + top, top, metresOfPicture: 4);
        }
    }

    /// <summary>No sky, no hour and no weather: a blue dusk that swallows the far wall.</summary>
    sealed class CavernAir : Component
    {
        /// <summary>
        /// These settings belong to the whole world and not to one cavern, which is why Raise adds
        /// this component once. Fog starts at 16 metres, so from the middle the paving, 5.2 in
        /// radius, stays clear.
        /// </summary>
        protected override void OnEnabled()
        {
            Sky.Material = null;
            Ambient.Sky = new(0.46f, 0.48f, 0.62f);
            Ambient.Equator = new(0.44f, 0.42f, 0.52f);
            Ambient.Ground = new(0.40f, 0.35f, 0.40f);
            Ambient.Intensity = 1;
            Fog.On = true;
            Fog.Colour = new(0.06f, 0.07f, 0.15f);
            Fog.Start = 16;
            Fog.End = 105;
            Fog.Mist = 0;
        }
    }
}
