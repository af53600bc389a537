namespace Qel;

/// <summary>How a body turns that somebody steers: to where it goes, and along the wall when it is pushed against one.</summary>
static class Steering
{
    const float TurnSpeed = 540;

    /// <summary>Turns the body for this frame, and answers the way it can go meanwhile: people turn round first and then run.</summary>
    public static Vector3 Steer(SceneObject body, Vector3 way)
    {
        if (way == Vector3.Zero) return way;
        var along = body.Get<Mover>() is { } mover && (mover.Contacts & Contacts.Sides) != 0 ? mover.Velocity.Flat : Vector3.Zero;
        var going = along.Length > 0.5f ? along : way;
        body.Rotation = Quaternion.RotateTowards(body.Rotation, Quaternion.Look(going), TurnSpeed * Clock.Step);
        return way * Maths.Clamp01(0.6f + Vector3.Dot(body.Forward, going.Normalised));
    }
}
