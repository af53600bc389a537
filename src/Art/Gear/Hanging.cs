namespace Diya.Art;

/// <summary>Hangs down from whatever carries it, and swings when that moves.</summary>
public sealed class Hanging : Component
{
    /// <summary>How fast it swings and how soon it comes to rest.</summary>
    const float Pull = 42, Drag = 2.6f, Length = 0.25f;

    Vector3 last, swing, pace;
    bool hangs;

    protected override void OnDisabled() => hangs = false;

    protected override void OnLateFrame()
    {
        var at = Object.Position;
        if (!hangs || Vector3.SquaredDistance(at, last) > 1)
        {
            last = at;
            swing = Vector3.Zero;
            pace = Vector3.Zero;
            hangs = true;
        }
        // The weight stays behind when the hand goes.
        swing -= (at - last).Flat;
        last = at;
        pace += (-swing * Pull - pace * Drag) * Clock.Step;
        swing = Vector3.ClampLength(swing + pace * Clock.Step, Length * 0.7f);
        var facing = (Object.Parent?.Parent ?? Object).Rotation.Flat();
        Object.Rotation = Quaternion.FromTo(Vector3.Down, new Vector3(swing.X, -Length, swing.Z)) * facing;
    }
}
