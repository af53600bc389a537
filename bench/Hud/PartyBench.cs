using System.Reflection;
using Qel;
using Selvane;

namespace Bench;

/// <summary>Seven frames with 16 effects each may cost 1.5 ms a frame, under 40 changes of health a second.</summary>
static class PartyBench
{
    const int Members = 7, EffectsEach = 16, UpdatesInThreeFrames = 4;

    [Measures("party")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        Pace.Rest();
        // Beside the world the frames would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        Pace.Measure("the HUD alone");

        var members = Gather();
        SceneObject.Build("Party", static owner => owner.Add<QelPartyFrame>());
        Pace.Measure("with seven frames at rest");
        var (frame, update) = (0, 0);
        Pace.Measure("under 40 updates a second", () =>
        {
            for (frame++; update < frame * UpdatesInThreeFrames / 3; update++) members[update % Members].properties["health"] = update % 100;
            SelvaneEventSystem.DispatchEvent(EVENTS.GROUP_UPDATE, [null]);
            SelvaneEventSystem.Update();
        });
        TimeTheFirstFall();
        Engine.Stop();
    }

    /// <summary>The veil is built at the first death. That comes on top of its poll, which may wait 200 of the 250 ms allowed.</summary>
    static void TimeTheFirstFall()
    {
        new SceneObject("Definitions").Add<SelvanePrefabManager>();
        var veil = SceneObject.Build("Veil", static owner => owner.Add<QelDeathVeil>()).Get<QelDeathVeil>()!;
        Pace.Rest();
        Console.WriteLine($"the frame in which the veil first rises: {Pace.Time(() => veil.SetUp(true)):0.0} ms");
    }

    internal static List<GroupMember> Gather()
    {
        var members = (List<GroupMember>)new SceneObject("Group").Add<SelvaneGroup>().Members;
        // There is no server here that could define them.
        var abilities = Abilities.Instance ?? new SceneObject("Abilities").Add<Abilities>();
        var known = typeof(Abilities).GetField("effects", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(abilities);
        for (var id = 1; id <= EffectsEach; id++) ((Dictionary<int, SelvaneEffect>)known!)[id] = new() { id = id, show = true };
        for (var i = 1; i <= Members; i++)
        {
            var member = new GroupMember { oid = OID.fromLong(9000 + i)!, name = $"Member {i}", status = 1 };
            member.properties["health"] = 80;
            member.properties["health-max"] = 100;
            member.properties["level"] = 40 + i;
            member.properties["effects"] = Enumerable.Range(1, EffectsEach)
                .Select(id => (EncodedValue)$"{id},1,{id > 2},0,{id * 30_000},0,0").ToList();
            member.properties["effects_t"] = (float)Clock.Time;
            members.Add(member);
        }
        return members;
    }
}
