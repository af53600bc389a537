/*
 * Builds the scene that the sampler stations name in their Station attribute. Build lays a lawn
 * with light, fog and sky, then adds the zones, a pond, the camera and the diagnostic tools.
 * AddZones fills three zones through Stand, which puts a template under a parent, and Sheet makes
 * the flat meshes of both lawn and pond. Stations rely on object names such as "Map" and on the
 * camera made here.
 */
using Qel;
using Selvane;

/// <summary>A lawn with one of each script that no played scene has.</summary>
static class SamplerScene
{
    public const string Name = "Sampler";
    /// <summary>The lawn's, in metres; and of its squares, as haze is worked out at their corners.</summary>
    const float Side = 600, Square = 20;

    [Scene(Name)]
    static void Build(Scene scene)
    {
        scene.Add("Lawn", lawn =>
        {
            lawn.Layer = Layers.Ground;
            lawn.Add<MeshRenderer>(static grass =>
            {
                grass.Mesh = Sheet(Side);
                grass.Material = new("Ondara/Cloth") { Name = "Grass cutout", Tint = Colour.Parse("#6E9150") };
            });
            lawn.Add<BoxCollider>(static ground =>
            {
                // One thick and centred half below zero, the box has its top at y = 0, level with
                // the drawn grass.
                ground.Size = new(Side, 1, Side);
                ground.Centre = new(0, -0.5f, 0);
            });
        });
        scene.Add("Sun", static sun =>
        {
            sun.LocalAngles = new(48, -35, 0);
            sun.Add<Light>(static light =>
            {
                light.Shape = LightShape.Sun;
                light.Colour = new(1, 0.95f, 0.85f);
                light.Intensity = 0.9f;
            });
        });
        scene.Add("Fog", static fog => fog.Add<ForceFogRuntime>(static fog =>
        {
            fog.fogColor = new(0.62f, 0.72f, 0.78f);
            fog.fogStart = 90;
        }));
        scene.Add("Sky", static sky => sky.Add<SkyboxTimeManager>(static time => time.skyboxMaterial = ByDay()));
        scene.Add("Combining", static toggle => toggle.Add<RuntimeSkinnedMeshCombinerToggle>(static toggle => toggle.enableCombining = true));
        scene.Add("Map", AddZones);
        scene.Add("Pond", static pond =>
        {
            // Raised 0.03 above the lawn, as two sheets at the same height would flicker through
            // each other. With a side of 6 it covers x from -10 to -4 and z from 6 to 12.
            pond.LocalPosition = new(-7, 0.03f, 9);
            pond.Add<MeshRenderer>(static water =>
            {
                water.Mesh = Sheet(6);
                water.Material = new("Lit") { Name = "Pond", Tint = new(0.12f, 0.25f, 0.33f) };
            });
            pond.Add<WaterBoundsFix>(static fix => fix.attachCullLogger = false);
        });
        scene.Add("Eye", static eye =>
        {
            eye.Tag = "MainCamera";
            eye.LocalPosition = new(0, 1.6f, -4.4f);
            eye.Add<Camera>(static camera => (camera.FieldOfView, camera.Far) = (45, 600));
            eye.Add<SoundListener>();
        });
        scene.Add("Monitor", static tools =>
        {
            // Starts hidden; a station brings it up with F1.
            tools.Add<AdvancedPerformanceMonitor>(static monitor => monitor.showMonitor = false);
            tools.Add<TextureDebugger>();
            tools.Add<FindUnnamedTextures>();
            tools.Add<OndaraGlowInspector>();
        });
    }

    /// <summary>Three zones, one behind the other, each with undergrowth, a tree and a house.</summary>
    static void AddZones(SceneObject map)
    {
        // Each number is both the zone's z and the end of its name, so 80 makes Zone_80.
        foreach (var z in (int[])[25, 80, 160])
        {
            var zone = new SceneObject($"Zone_{z}", map) { LocalPosition = new(6, 0, z) };
            // Eight stand from x = -9 to 7.8 within the zone, in two staggered rows: even i at z =
            // -3, odd i at z = -1.
            for (var i = 0; i < 8; i++) Stand(zone.Child("Vegetation_Z"), "Places/Haystack", new(-9 + i * 2.4f, 0, -3 + i % 2 * 2), 0.5f);
            for (var i = 0; i < 3; i++) Stand(zone.Child("Trees_Z"), "Places/Spire", new(-12 + i * 11, 0, 6), 1);
            Stand(zone.Child("Buildings_Z"), "Places/Keep", new(0, 0, 16), 1);
        }
        map.Add<ZoneLODManager>(static manager =>
        {
            // Seen from z = 0 along the z axis, the zones lie at 25, 80 and 160: the first within
            // all three distances, the second past the vegetation's, the third past the trees'
            // too.
            manager.vegetationDistance = 40;
            manager.treeDistance = 90;
            manager.buildingDistance = 200;
        });
    }

    static void Stand(SceneObject kind, string template, Vector3 at, float scale)
    {
        var thing = new SceneObject(template, kind) { LocalPosition = at, LocalScale = Vector3.One * scale };
        Resources.Load<Template>(template)!.Make(thing);
    }

    /// <summary>
    /// Gives the sun's direction to the sky's own material and to the global shader values, so both
    /// hold the same unit vector. It is written out here and not read from the Sun object's angles:
    /// whoever turns one must turn the other.
    /// </summary>
    static Material ByDay()
    {
        var sky = new Material("Sky");
        Vector4 sun = new Vector3(0.4f, 0.75f, -0.5f).Normalised;
        sky.Set("_OndaraSunDir", sun);
        Shader.Globals.Set("_OndaraSunDir", sun);
        return sky;
    }

    /// <summary>
    /// Makes a flat, upward-facing square, centred on its origin and cut into a grid. A side of 600
    /// gives 30 squares a row, 31 * 31 = 961 corners from -300 to 300, and 900 squares. A side of 6
    /// would give 0 squares, so Max keeps it at one, with 4 corners.
    /// </summary>
    static Mesh Sheet(float side)
    {
        var squares = (int)MathF.Max(1, side / Square);
        var corners = squares + 1;
        var sheet = new Mesh("Sheet")
        {
            Positions = [.. Enumerable.Range(0, corners * corners)
                .Select(i => new Vector3(i % corners - squares / 2f, 0, i / corners - squares / 2f) * (side / squares))],
            Normals = [.. Enumerable.Repeat(Vector3.Up, corners * corners)],
            Triangles = [.. Enumerable.Range(0, squares * squares).Select(i => i / squares * corners + i % squares)
                .SelectMany(at => (int[])[at, at + corners, at + 1, at + 1, at + corners, at + corners + 1])],
        };
        return sheet;
    }
}
