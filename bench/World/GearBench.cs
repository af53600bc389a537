/*
 * Musters twenty people once and times gear and then floating texts on them, each first without
 * and then with what is added; the finder is timed last, by calling it directly. Muster, Arm and
 * Light build on one another: the nodes lead to the hands, the hands take the swords, and the
 * swords carry the trails. Capes and stealth stay on after MeasureGear, but they weigh alike on
 * both figures of MeasureTexts.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// What is added to a frame by twelve weapons that glow and swing, twenty capes and stealth, none of which may allocate; by a pass of the
/// finder among 200 creatures, which may take 0.1 ms; and by fifty floating texts, which may take 4 ms.
/// </summary>
static class GearBench
{
    const int Weapons = 12, Capes = 20, Creatures = 200, Texts = 50, Passes = 2000;
    const long FirstPerson = 100, FirstCreature = 1000;

    [Measures("gear")]
    public static void Run()
    {
        Yard.Start();
        var people = Muster(FirstPerson);
        MeasureGear(people);
        MeasureTexts(people);
        MeasureFinder();
        Engine.Stop();
    }

    /// <summary>People in capes, with the ids from this one on.</summary>
    public static SelvaneObjectNode[] Muster(long first)
    {
        // Five to a row: person 7 stands at x = 2 - 2 = 0 and z = 1 * 1.5 - 2 = -0.5.
        for (var i = 0; i < Capes; i++) Yard.Announce(first + i, new(i % 5 - 2, 0, i / 5 * 1.5f - 2), "Bodies/Man/Guard");
        // The people are looked up by id only after these frames, which give the world time to
        // bring them in.
        for (var i = 0; i < 150; i++) Engine.Frame();
        return [.. Enumerable.Range(0, Capes).Select(i => ClientAPI.GetObjectNode(first + i)!)];
    }

    public static SceneObject[] Arm(SelvaneObjectNode[] people)
    {
        var sword = Resources.Load<Template>("Gear/Sword")!;
        return [.. people.Take(Weapons).Select(person => sword.Make(person.SceneObject!.FindNearest("Main Hand")!))];
    }

    /// <summary>Lets them glow, and gives what swings them for one frame.</summary>
    public static Action Light(SceneObject[] weapons)
    {
        foreach (var weapon in weapons)
        {
            var glow = QelWeaponGlow.Apply(weapon, level: 13, premium: false, mine: true, patron: 0, node: null);
            QelSlashTrail.Attach(weapon, "One Hand Sword", QelWeaponGlow.TrailTint(glow), mine: true, node: null);
        }
        // The trails are looked up here once, so that the search is not repeated in the frames
        // being measured.
        QelSlashTrail[] trails = [.. weapons.Select(weapon => weapon.Get<QelSlashTrail>()!)];
        return () =>
        {
            foreach (var trail in trails)
            {
                // The angle follows the frame number and not the time, so a blade moves by the
                // same step however long a frame takes.
                trail.Object.LocalAngles = new(Clock.Frame * 20, 0, 0);
                trail.Push();
            }
        };
    }

    static void MeasureGear(SelvaneObjectNode[] people)
    {
        var weapons = Arm(people);
        QelCloth[] capes = [.. Scenes.FindComponents<QelCloth>()];
        // The people come with their capes on, so these must be off for the first figure to be a
        // baseline.
        foreach (var cape in capes) cape.Enabled = false;
        Pace.Measure($"{Capes} people");

        foreach (var cape in capes) cape.Enabled = true;
        new SceneObject("Stealth").Add<QelStealthView>();
        QelSafeClient.Player!.SetProperty("stealth", 1000);
        Pace.Measure($"with {capes.Length} capes, {Weapons} glows and trails, in stealth", Light(weapons));
        foreach (var weapon in weapons) weapon.Destroy();
    }

    static void MeasureTexts(SelvaneObjectNode[] people)
    {
        var owner = new SceneObject("Floating texts");
        WindowPanel.Show(owner, "framework/floating", "Floating texts", order: 1);
        owner.Add<UISelvaneFloatingMobPanelController>(texts => texts.panelPrefab = Layout.Need("framework/floating-panel"));
        Pace.Measure("without texts");
        // The hits go round the people by frame number: frame 947 strikes person 7 with the number
        // 47.
        Pace.Measure($"with {Texts} floating texts", () => SelvaneEventSystem.DispatchEvent(
            EVENTS.COMBAT_EVENT, "CombatDamage", "", $"{new OID(people[Clock.Frame % people.Length].Oid)}", $"{Clock.Frame % 900}"));
        owner.Destroy();
    }

    static void MeasureFinder()
    {
        // The ids start at 1000, clear of the people's 100 to 119, who are still there.
        for (var i = 0; i < Creatures; i++) Yard.Announce(FirstCreature + i, new(i % 5 * 1.5f - 3, 0, i / 5 * 1.5f - 9), "Creatures/Mire");
        var finder = new SceneObject("Finder").Add<InteractWithObject>();
        for (var i = 0; i < 300; i++) Engine.Frame();

        // No frame runs between the passes, so the figures hold the finder's work alone. Bytes are
        // divided as whole numbers: fewer than 2000 over all passes show as 0.
        var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < Passes; i++) finder.Detect();
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var allocated = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Console.WriteLine($"a pass of the finder among {Creatures} creatures: {time / Passes:0.000} ms, {allocated / Passes} bytes");
    }
}
