using Selvane;

namespace Tests;

// Playing in the world with pointer and fingers. What moves the view waits a frame longer: cameras follow after a test has had its turn.
public sealed partial class Visit
{
    public SelvaneUniversalInput Controller => (SelvaneUniversalInput)World.ActiveInputController!;

    /// <summary>Whom the realm has been asked to strike; 0 for nobody.</summary>
    public long Struck => Qel.GameServers.OwnRealm!.World.Do(world => world.Get<Realm.Combat>().StruckBy(Guest));

    /// <summary>Waits until the player stands on the ground, with the camera behind.</summary>
    public async Task Settle()
    {
        await Game.Until(() => Player.MobController is MobController3D body && body.IsGrounded() && World.ActiveInputController is not null);
        await Game.Seconds(0.5);
    }

    /// <summary>Lets a living enemy appear so far from the player.</summary>
    public Task<SelvaneObjectNode> MeetFoe(Vector3 away, params (string Key, object? Value)[] properties) => Meet("Creatures/Lion", away, 180,
        [("attackable", true), ("reaction", -1), ("targetType", 0), ("health", 100), ("health-max", 100), .. properties]);

    public static Vector2 OnScreen(Vector3 place) => Camera.Main!.WorldToScreen(place);
    public static Vector2 OnScreen(SelvaneObjectNode who) => OnScreen(who.SceneObject!.Get<Mover>()!.Bounds.Centre);

    public async Task ClickAt(Vector2 point)
    {
        await Game.Point(InputKind.PointerMove, point);
        await Game.Point(InputKind.PointerDown, point);
        await Game.Point(InputKind.PointerUp, point);
    }

    /// <summary>Drags with the right button, by so many pixels.</summary>
    public async Task TurnView(Vector2 by)
    {
        var from = new Vector2(Screen.Width, Screen.Height) / 2;
        await Game.Point(InputKind.PointerMove, from);
        await Game.Point(InputKind.PointerDown, from, button: 1);
        await Game.Point(InputKind.PointerMove, from + by);
        await Game.Point(InputKind.PointerUp, from + by, button: 1);
        await Game.Frames();
    }

    /// <param name="notches">Positive away from the player.</param>
    public Task TurnWheel(int notches)
    {
        Input.Feed(new(InputKind.Wheel) { Position = Input.Pointer, Wheel = new(0, -notches) });
        return Game.Frames(2);
    }

    /// <summary>Lets fingers, numbered from 1, do the same thing in one frame.</summary>
    public Task Touch(InputKind what, params (int Finger, float X, float Y)[] fingers)
    {
        foreach (var (finger, x, y) in fingers) Input.Feed(new(what) { Device = PointerDevice.Touch, Pointer = finger, Position = new(x, y) });
        return Game.Frames(2);
    }
}
