using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The animals that can be ridden. Servers name a mount as "Assets/Resources/Mounts/Lion.prefab".</summary>
static class Mounts
{
    /// <summary>A rider's place is at the feet of one who stands, so far below the saddle; in metres.</summary>
    const float BelowSaddle = 0.88f;

    /// <summary>Where the tuft is while it runs, on a body of size 1.</summary>
    static readonly Vector3 TailEnd = new(0, 1.12f, -1.22f);

    [Template("Mounts/Lion")]
    static void Lion(SceneObject root) => Build(root, Creatures.All["SaddledLion"]);

    /// <summary>A broom, which floats at the height of a low saddle and needs no clips.</summary>
    [Template("Mounts/Broom")]
    static void Broom(SceneObject root)
    {
        const float Floats = 1.1f;
        var model = Resources.Load<Template>("Gear/Broom")!.Make(root);
        model.LocalPosition = Vector3.Up * Floats;
        var seat = root.Child("Seat");
        seat.LocalPosition = Vector3.Up * (Floats - BelowSaddle);
        MakeRidable(root, model, seat);
    }

    [Template("Content/CoordinatedEffects/MountMist")]
    static void Mist(SceneObject root) =>
        root.Add<CoordParticleEffect>(effect =>
        {
            effect.particleObject = Resources.Load<Template>("Effects/Arrival");
            effect.duration = 2;
        });

    static void Build(SceneObject root, Creature creature)
    {
        var model = Resources.Load<Template>("Creatures/" + creature.Name)!.Make(root);
        SeatClipTrack[] tracks = [.. Creatures.SaddleWays(creature).Select(way => new SeatClipTrack(
            way.Clip, [.. way.Places.Select(at => at.Place + at.Turn * Vector3.Down * BelowSaddle)], [.. way.Places.Select(at => at.Turn)]))];
        var tail = model.Child("Tail");
        Resources.Load<Template>("Effects/TailLight")!.Fill(tail);
        tail.LocalPosition = TailEnd * creature.Size;
        tail.Add<Qel.QelTailFX>();
        var seat = root.Child("Seat");
        seat.LocalPosition = tracks[0].pos[0];
        MakeRidable(root, model, seat);
        root.Add<VATMountDriver>(driver =>
        {
            driver.vat = model.GetInChildren<VATPlayer>(inactive: true);
            driver.seat = seat;
            driver.seatTracks = tracks;
            driver.idleClip = creature.Name + "_STD";
            driver.walkClip = creature.Name + "_WLK";
            driver.runClip = creature.Name + "_RUN";
            // Above the pace of a rider who walks.
            driver.runThreshold = 3.2f;
        });
    }

    static void MakeRidable(SceneObject root, SceneObject model, SceneObject seat)
    {
        root.Add<Mover>(mover =>
        {
            mover.Radius = 0.45f;
            mover.Height = 2.2f;
            mover.Centre = new(0, 1.1f, 0);
        });
        var mount = root.Add<SelvaneMount>(mount =>
        {
            mount.mountSocket = seat;
            mount.mountCoordEffect = mount.dismountCoordEffect = Resources.Load<Template>("Content/CoordinatedEffects/MountMist");
        });
        root.Add<MountFarewell>(farewell => (farewell.mount, farewell.model) = (mount, model));
    }
}
