using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// A hundred bodies as the server sends them: eighty people in armour and with weapons, and twenty creatures, most of them on their way.
/// A software renderer with eight cores has to show them 30 times a second.
/// </summary>
static class MobBench
{
    const int Mobs = 100, FramesOfALeg = 120;
    const long First = 100;

    static readonly string[] people = ["Deva/Man/Traveller", "Gandharva/Woman/Traveller", "Asura/Man/Guard", "Yaksha/Woman/Elder"];
    static readonly string[] creatures = ["Mire", "Lion", "Stonewarden"];
    static readonly (string Slot, string Display)[] gear =
        [("Main Hand", "Sword"), ("Off Hand", "Shield"), ("Armor", "WatchCuirass"), ("Boots", "RoadBoots")];

    static int frame;

    [Measures("mobs")]
    public static void Run()
    {
        Yard.Start();
        Pace.Measure("the player alone");
        Fill();
        Pace.Measure($"{Mobs} mobs that stand");
        Pace.Measure($"{Mobs} mobs that walk", SendOn);
        // What is left without a camera is the game's own work.
        Camera.Main!.Enabled = false;
        Pace.Measure($"{Mobs} mobs that walk unseen", SendOn);
        MeasureAutoPlay();
        Engine.Stop();
    }

    /// <summary>It may add 0.3 ms to a frame, and allocate only at its five decisions a second.</summary>
    static void MeasureAutoPlay()
    {
        for (var i = 0; i < Mobs; i++)
            MessageDispatcher.Instance.QueueMessage(
                new ObjectPropertyMessage { Oid = First + i, Properties = { ["attackable"] = true, ["health"] = 100 } });
        MeasureFrames($"{Mobs} foes that stand unseen");
        Scenes.FindComponent<AutoPlayHandler>()!.StartAutoPlay();
        MeasureFrames("the same with auto-play");
        if (ClientAPI.GetTargetOid() < First) throw new InvalidOperationException("Auto-play has found nobody.");
    }

    /// <summary>Frame by frame, which tells what is allocated at decisions from what is allocated between them.</summary>
    static void MeasureFrames(string what)
    {
        const int Frames = 150, WarmUp = 60;
        for (var i = 0; i < WarmUp; i++) Engine.Frame();
        var bytes = new long[Frames];
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Engine.Frame();
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Console.WriteLine($"{what}: {watch.Elapsed.TotalMilliseconds / Frames:0.000} ms and {bytes.Average():0} bytes a frame; "
            + $"{bytes.Order().ElementAt(Frames / 2)} bytes in the middle frame, which is one between decisions");
    }

    internal static void Fill()
    {
        for (var i = 0; i < Mobs; i++)
        {
            var isPerson = i % 5 != 4;
            Yard.Announce(First + i, Mark(i, 0),
                isPerson ? "Characters/" + people[i % people.Length] : "Creatures/" + creatures[i % creatures.Length]);
            if (!isPerson) continue;
            var worn = new ObjectPropertyMessage
            {
                Oid = First + i, Properties = { ["weaponType"] = new List<EncodedValue> { "One Hand Sword", "Shield" } },
            };
            foreach (var (slot, display) in gear) worn.Properties[slot + "DisplayID"] = $"Assets/Resources/Displays/{display}.prefab";
            MessageDispatcher.Instance.QueueMessage(worn);
        }
        // Until all have come out of their mist.
        for (var i = 0; i < Mobs + 100; i++) Engine.Frame();
        var armed = Scenes.FindComponents<SelvaneMobAppearance>().Count(look => look.GetWeaponObject() is not null);
        if (armed != Mobs * 4 / 5) throw new InvalidOperationException($"Only {armed} are armed.");
    }

    static Vector3 Mark(int mob, int leg) => new(mob * 7 % 11 * 0.5f - 2.5f, 0, mob * 0.36f - 3 + leg % 2 * 6);

    static void SendOn()
    {
        var (leg, mob) = Math.DivRem(frame++, FramesOfALeg);
        if (mob >= Mobs || ClientAPI.GetObjectNode(First + mob) is not { } node) return;
        MessageDispatcher.Instance.QueueMessage(
            new MobPathMessage { Oid = node.Oid, Speed = 1.5f, PathPoints = [node.Position, Mark(mob, leg + 1)] });
    }
}
