using System.Reflection;
using System.Runtime.InteropServices;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// An hour of automatic play on the test clock, with every window opened and closed on each map, 20 changes of map and 5 of character.
/// Nothing is logged as an error, and at the end no more is alive than after ten minutes. Each tenth minute tells what is.
/// </summary>
static class EnduranceBench
{
    /// <summary>What is alive, once everything that nobody holds is gone.</summary>
    readonly record struct Count(long Megabytes, long Managed, int Objects, int Components, int Handlers, int Elements, int Sockets)
    {
        public override string ToString() => $"{Megabytes,5} MB, {Managed,4} of them managed, {Objects,6} objects with {Components,6} components, {Handlers,5} handlers, "
            + $"{Elements,6} elements, {Sockets,3} sockets";
    }

    const int Journeys = 20, JourneysPerCharacter = 4, Minutes = 60, TellInterval = 10;
    /// <summary>One picture in so many is drawn: enough for whatever painters keep.</summary>
    const int DrawInterval = 30;

    static readonly (string Scene, string Place)[] maps = [("Qel_MainWorld", "Fields"), ("Qel_Shambala", "Tarn"), ("Qel_Vedid", "Altar")];
    static readonly string[] foes = ["Mire", "Temple lion", "Stonewarden"];

    [Measures("endurance")]
    public static void Run() => Play($"{Minutes}");

    [Measures("endurance-for", IsPart = true)]
    public static void Play(string minutes)
    {
        Log.Output = null;
        Game.Play(async game =>
        {
            Screen.DrawInterval = DrawInterval;
            var visit = await Visit.Begin(game, new() { Inhabited = true, WithLoadingScreen = true });
            var end = int.Parse(minutes) * 60.0;
            var started = Clock.UnscaledTime;
            var next = TellInterval;
            for (var journey = 0; Clock.UnscaledTime - started < end; journey++)
            {
                if (journey % JourneysPerCharacter == JourneysPerCharacter / 2) await visit.ChangeCharacter($"Ann{journey}");
                await visit.Arrange("level 60");
                var (scene, place) = maps[journey % maps.Length];
                await visit.GoTo(scene, place);
                await OpenEveryWindow(game);
                await Fight(visit, started + Math.Min(end, (journey + 1) * Minutes * 60.0 / Journeys));
                var now = Clock.UnscaledTime - started;
                if (now < next * 60 && now < end) continue;
                // Always at the same place, with nothing open.
                await Tell(visit, $"after {Math.Min(now, end) / 60:0} minutes");
                next += TellInterval;
            }
        }, Visit.AtTheLogin() with { Screen = ScreenKind.OffScreen, Width = 1280, Height = 720 });
    }

    static async Task OpenEveryWindow(Game game)
    {
        foreach (var window in Scenes.FindComponents<IDoor>())
        {
            if (!((Component)window).Exists()) continue;
            window.Open();
            await game.Frames(DrawInterval + 1);
            window.Close();
        }
        GameWindow.CloseAll();
    }

    static async Task Fight(Visit visit, double until)
    {
        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        for (var foe = 0; Clock.UnscaledTime < until; foe++)
        {
            if (visit.Player.CheckBooleanProperty("deadstate")) QelDeathVeil.Instance?.Respawn();
            await visit.Summon(foes[foe % foes.Length], new(4, 0, 6));
            await visit.Game.Seconds(15);
        }
        visit.Controller.Get<AutoPlayHandler>()!.StopAutoPlay();
    }

    static async Task Tell(Visit visit, string when)
    {
        await visit.GoTo("Qel_MainWorld", "Gate");
        await visit.Game.Seconds(60);
        Console.WriteLine($"{when,-18} {Take()}");
        MemoryKinds.Tell();
    }

    static Count Take()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
        }
        var managed = GC.GetTotalMemory(true) >> 20;
        // Painters and the software renderer keep theirs in the C library, which holds on to what they have freed.
        if (OperatingSystem.IsLinux()) malloc_trim(0);
        var objects = Scenes.Everything.ToArray();
        return new(Environment.WorkingSet >> 20, managed, objects.Length, Scenes.FindComponents<Component>(inactive: true).Count, CountHandlers(),
            Panel.TopDown.Sum(static panel => panel.Root.Descendants.Count()), CountSockets());
    }

    /// <summary>Whoever hears named events, and whoever hears a static one of the game's own classes.</summary>
    static int CountHandlers()
    {
        var fields = from assembly in Engine.Options.Assemblies.Append(typeof(Engine).Assembly)
                     from type in assembly.GetTypes()
                     where !type.ContainsGenericParameters
                     from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                     where field.FieldType.IsAssignableTo(typeof(Delegate))
                     select field.GetValue(null) as Delegate;
        return SelvaneEventSystem.ListenerCount + fields.Sum(static handler => handler?.GetInvocationList().Length ?? 0);
    }

    static int CountSockets() => !Directory.Exists("/proc/self/fd") ? 0
        : Directory.GetFiles("/proc/self/fd")
            .Count(static file => File.ResolveLinkTarget(file, false)?.Name.StartsWith("socket", StringComparison.Ordinal) ?? false);

    [DllImport("libc")] static extern int malloc_trim(nint pad);
}
