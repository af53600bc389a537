using Selvane;

namespace Qel;

/// <summary>The causeway before the temple town: where a developer stands first, and where bodies, creatures and effects are tried.</summary>
static class YardScene
{
    [Scene("Yard")]
    static void Build(Scene scene)
    {
        scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")!.Make(town));
        scene.Add("Mailbox", box =>
        {
            box.LocalPosition = new(3.4f, 0, 31.5f);
            Resources.Load<Template>("Props/Mailbox")!.Fill(box);
        });
        Arrivals.AddTo(scene);
        scene.Add("Temple floor", KeepRidersOff);
        PlayersView.AddTo(scene, new(0, 0, -6));
    }

    /// <summary>Nobody rides on the temple's upper terrace.</summary>
    static void KeepRidersOff(SceneObject floor)
    {
        floor.Layer = Layers.IgnoreRays;
        floor.LocalPosition = new(0, 6.5f, 60);
        floor.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (new(23, 6, 23), true));
        floor.Add<DismountRegion>();
    }
}
