using Selvane;

namespace Tests;

/// <summary>Steers the player where a test says, in place of keys, and leaves the camera alone.</summary>
public sealed class Reins : SelvaneInputController
{
    public Vector3 Way { get; set; }

    public override Vector3 GetPlayerMovement()
    {
        if (Way != Vector3.Zero) Target?.Rotation = Quaternion.Look(Way);
        return Way;
    }

    public override void RunCameraUpdate() { }
}

// Moving bodies about, as the realm or the player's input would.
public sealed partial class Visit
{
    public const string Lion = "Assets/Resources/Mounts/Lion.prefab";

    /// <summary>What the realm has been told of the player's jumps, falls and dismounts.</summary>
    public Realm.Movement.Tally Tally => Qel.GameServers.OwnRealm!.World.Get<Realm.Movement>().TallyOf(Guest);

    /// <summary>Takes the place of the player's input, once the player stands.</summary>
    public async Task<Reins> TakeReins()
    {
        await Game.Until(() => Player.MobController is MobController3D body && body.IsGrounded() && World.ActiveInputController is not null);
        var reins = new SceneObject("Reins").Add<Reins>();
        ClientAPI.InputControllerActivated(reins);
        return reins;
    }

    /// <summary>Sends somebody from where they stand along straight ways.</summary>
    public Task SendAlong(SelvaneObjectNode who, float speed, params Vector3[] marks) => Tell(who, (thing, now) =>
    {
        var path = thing.Say(Realm.MessageType.Path).Long(now).Text("linear").Float(speed).Text("").Int(marks.Length + 1);
        foreach (var mark in marks.Prepend(who.Position)) path.Place(new(mark.X, mark.Y, mark.Z));
        return path.Flag(false).Text("");
    });

    /// <summary>Lets the realm say where somebody is, and where they go.</summary>
    public Task Report(SelvaneObjectNode who, Vector3 place, Vector3 heading = default) => Tell(who, (thing, now) =>
    {
        thing.Place = new(place.X, place.Y, place.Z);
        thing.Heading = new(heading.X, heading.Y, heading.Z);
        return thing.Movement(now);
    });

    /// <summary>Gives somebody the weapons of these kinds, the first in the main hand, as the displays of these names.</summary>
    public Task Arm(SelvaneObjectNode who, params (string Kind, string Display)[] weapons) => Change(who,
        ("weaponType", weapons.Select(weapon => (object?)weapon.Kind).ToList()),
        Wearing("Main Hand", weapons.ElementAtOrDefault(0).Display ?? ""),
        Wearing("Off Hand", weapons.ElementAtOrDefault(1).Display ?? ""));

    Task Tell(SelvaneObjectNode of, Func<Realm.Thing, long, Realm.Writer> message)
    {
        InRealm(world => Guest.Send(message(Guest.Instance.Find(of.Oid)!, world.Clock.Now)));
        return Answered();
    }
}
