/*
 * Prints three measurements: the time a new process needs for its first picture, the cost of a
 * frame with an empty screen, and that of a frame in a built square full of walkers. For the
 * first, MeasureStart launches this same program with the FirstFrame argument, which is meant to
 * lead to ShowFirstFrame. Run and ShowFirstFrame share the options and Build, so both show the
 * same kind of scene. Build adds objects to the running engine and so must follow Engine.Start.
 */
using System.Diagnostics;
using Diya.Art;

namespace Bench;

/// <summary>
/// A town square by a lake at night, 60,000 triangles with a hundred people who walk about. A software renderer with eight cores has to show it 30 times a second.
/// </summary>
static class GraphicsBench
{
    const int Walkers = 100, Rounds = 20, FramesInRound = 10;

    static readonly EngineOptions options = new()
    {
        Screen = ScreenKind.OffScreen, Width = 1280, Height = 720, SteppedBy = 1 / 30f, Assemblies = [typeof(People).Assembly],
    };

    public static void Run()
    {
        Log.Output = null;
        // Comes before this process starts its own engine, so that the two do not compete for the
        // processor.
        MeasureStart();
        Engine.Start(options);
        for (var i = 0; i < 3; i++) Engine.Frame();
        Console.WriteLine($"an empty screen: {Allocated(100, out var still):N0} bytes allocated a frame, {still:0.000} ms");

        var camera = Build();
        // These frames are not counted, so that what is done only on first use stays out of the
        // figures.
        for (var i = 0; i < 40; i++) Engine.Frame();
        var frames = new List<double>();
        var allocated = 0L;
        for (var round = 0; round < Rounds; round++)
        {
            // Each time is already the mean of ten frames, so the best and the middle one printed
            // below are those of rounds, not of single frames.
            allocated += Allocated(FramesInRound, out var time);
            frames.Add(time);
        }
        frames.Sort();
        Console.WriteLine($"a square with {Walkers} people: {frames[0]:0.0} ms a frame at best, {frames[Rounds / 2]:0.0} ms in the middle; "
            + $"{camera.DrawnTriangles:N0} triangles in {camera.Draws} draws, {allocated / Rounds:N0} bytes allocated a frame");
        Engine.Stop();
    }

    /// <summary>
    /// Counts what this thread allocates, not what others do. The division drops the remainder: 95
    /// bytes over 100 frames are told as 0.
    /// </summary>
    static long Allocated(int frames, out double time)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < frames; i++) Engine.Frame();
        time = watch.Elapsed.TotalMilliseconds / frames;
        return (GC.GetAllocatedBytesForCurrentThread() - before) / frames;
    }

    /// <summary>From the start of a fresh process to its first picture, as a player waits for it.</summary>
    static void MeasureStart()
    {
        var watch = Stopwatch.StartNew();
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, FirstFrame) { UseShellExecute = false })!;
        // The clock runs until the child has ended, so its Capture and Engine.Stop are counted
        // too.
        child.WaitForExit();
        Console.WriteLine($"from start to the end of a first frame with people, sky and water: {watch.ElapsedMilliseconds} ms");
    }

    public const string FirstFrame = "first-frame";

    public static void ShowFirstFrame()
    {
        Log.Output = null;
        Engine.Start(options);
        Build(walkers: 4);
        Engine.Frame();
        _ = Screen.Capture();
        Engine.Stop();
    }

    static Camera Build(int walkers = Walkers)
    {
        Sky.Material = new("Sky");
        (Fog.On, Fog.Colour, Fog.Start, Fog.End) = (true, new(0.25f, 0.19f, 0.27f), 15, 160);
        new SceneObject("Moon") { Angles = new(35, 200, 0) }.Add<Light>(light => (light.Shape, light.Colour, light.Intensity) = (LightShape.Sun, new(0.42f, 0.5f, 0.8f), 0.8f));
        new SceneObject("Lake") { Position = new(0, -1, 0) }.Add<Water>();
        var stone = new Material("Lit") { Tint = new(0.5f, 0.44f, 0.46f) };
        // Four by four tiles, each 16 wide, cover x from -32 to 32 and z from -6 to 58; the towers
        // stand behind them from z 62.
        for (var i = 0; i < 16; i++) Place(Ground(), stone, new(i % 4 * 16 - 32, 0, i / 4 * 16 - 6));
        for (var i = 0; i < 6; i++) Place(Tower(), stone, new(i * 16 - 40, 0, 62 + i % 3 * 8));
        for (var i = 0; i < 6; i++)
            new SceneObject("Lamp") { Position = new(i % 2 * 16 - 8, 2, i / 2 * 9) }.Add<Light>(light => (light.Colour, light.Range, light.Flicker) = (new(1, 0.62f, 0.28f), 9, 0.1f)).Add<Glow>();

        // The fixed seed puts the same people in the same places on every run, so that runs can be
        // compared.
        var dice = new Random(3);
        for (var i = 0; i < walkers; i++)
        {
            var template = Resources.Load<Template>(i % 2 == 0 ? "Bodies/Man/Traveller" : "Bodies/Woman/Guard")!;
            var body = template.Make(new(dice.NextSingle() * 36 - 18, 0, i * 0.45f), Quaternion.About(Vector3.Up, dice.Next(360)));
            body.Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/Walk")!);
        }
        return new SceneObject("Eye") { Position = new(0, 3, -9), Angles = new(8, 0, 0) }.Add<Camera>();
    }

    static void Place(Mesh mesh, Material material, Vector3 at) =>
        new SceneObject(mesh.Name) { Position = at }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));

    static Mesh Ground() => Grid("Ground", 20, 20, (x, y) => new(x * 16, 0.1f * MathF.Sin(x * 7 + y * 5), y * 16));

    /// <summary>
    /// The radius shrinks from about 4 at the foot to about 0.8 at the top, 16 up, with ripples of
    /// 5 %. At x 0 and x 1 the angle is the same, which closes the wall.
    /// </summary>
    static Mesh Tower() => Grid("Tower", 30, 40, (x, y) =>
    {
        var radius = 4 * (1 - 0.8f * y * y) * (1 + 0.05f * MathF.Sin(y * 90));
        return new(MathF.Sin(x * 2 * MathF.PI) * radius, y * 16, MathF.Cos(x * 2 * MathF.PI) * radius);
    });

    /// <summary>
    /// Calls place with shares from 0 to 1 in both directions. There is one more point than cells
    /// each way, so 20 by 20 cells need 441 points.
    /// </summary>
    static Mesh Grid(string name, int across, int up, Func<float, float, Vector3> place)
    {
        var positions = new Vector3[(across + 1) * (up + 1)];
        for (var i = 0; i < positions.Length; i++) positions[i] = place((float)(i % (across + 1)) / across, (float)(i / (across + 1)) / up);
        var triangles = new List<int>();
        for (var y = 0; y < up; y++)
            for (var x = 0; x < across; x++)
            {
                // With 20 across, the cell at x 0, y 1 has corner 21 and gives the triangles 21,
                // 42, 22 and 22, 42, 43. Both turn the same way, so their normals agree.
                var corner = y * (across + 1) + x;
                triangles.AddRange([corner, corner + across + 1, corner + 1, corner + 1, corner + across + 1, corner + across + 2]);
            }
        var mesh = new Mesh(name) { Positions = positions, Triangles = [.. triangles] };
        mesh.RecomputeNormals();
        return mesh;
    }
}
