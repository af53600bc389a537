using Selvane;

namespace Qel;

/// <summary>The causeway before the temple town: where a developer stands first, and where bodies, creatures and effects are tried.</summary>
static class YardScene
{
    [Scene("Yard")]
    static void Build(Scene scene)
    {
        scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")!.Make(town));
        Put("Places/GreenStall", new(-2.7f, 0, 31.3f), turn: 90);
        Put("Places/StandingLamp", new(2.1f, 0, 33));
        scene.Add("Mailbox", box =>
        {
            box.LocalPosition = new(2.9f, 0, 31.5f);
            Resources.Load<Template>("Props/Mailbox")!.Fill(box);
        });
        Arrivals.AddTo(scene);
        scene.Add("Temple floor", KeepRidersOff);
        var map = MapDescription.Of("Yard")!;
        scene.Add("Pathing", pathing => pathing.Add<MapPathing>(ways => (ways.map, ways.begun) = (map, MapPathing.Begin(map))));
        PlayersView.AddTo(scene, new(0, 0, -6));

        // In the way of whoever goes straight there.
        void Put(string template, Vector3 at, float turn = 0) => scene.Add(template, thing =>
        {
            thing.SetLocalPlace(at, Quaternion.About(Vector3.Up, turn));
            Resources.Load<Template>(template)!.Fill(thing);
        });
    }

    /// <summary>Keeps riders off the temple's upper terrace.</summary>
    static void KeepRidersOff(SceneObject floor)
    {
        floor.Layer = Layers.IgnoreRays;
        floor.LocalPosition = new(0, 6.5f, 60);
        floor.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (new(23, 6, 23), true));
        floor.Add<DismountRegion>();
    }
}
