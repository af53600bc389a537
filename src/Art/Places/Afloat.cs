/*
 * Sets the place and turn afresh each frame from the rest pose kept at creation plus sines of the
 * clock, so no drift adds up, and a random phase keeps neighbours out of step.
 */
namespace Diya.Art;

/// <summary>Rides on small waves, the larger the slower.</summary>
sealed class Afloat : Component
{
    /// <summary>How long it is, in metres.</summary>
    public float Length = 0.4f;

    Vector3 rest;
    Quaternion turn;
    float phase;

    protected override void OnCreated()
    {
        rest = Object.LocalPosition;
        turn = Object.LocalRotation;
        phase = Chance.Range(0f, 10f);
    }

    protected override void OnFrame()
    {
        // Up to 0.4 m it moves at full pace; 1.6 m gives a root of 2, half the pace.
        var time = ((float)(Clock.Time % 3600) + phase) / MathF.Sqrt(MathF.Max(0.4f, Length) / 0.4f);
        var tilt = 3 / MathF.Max(1, Length);
        Object.SetLocalPlace(rest + new Vector3(0, 0.02f * MathF.Sin(time * 1.1f), 0),
            turn * Quaternion.FromAngles(tilt * MathF.Sin(time * 0.9f), 0, 1.6f * tilt * MathF.Sin(time * 1.3f)));
    }
}
