using Qel;

namespace Selvane;

/// <summary>Shakes the view of those who are near. With a delay it shakes for a while, without one just once.</summary>
public sealed class SelvaneShakeCamera : CharacterEffect
{
    /// <summary>In metres, along the camera's axes.</summary>
    public Vector3 ShakePower = Vector3.Up;
    /// <summary>In seconds.</summary>
    public float activationDuration = 0.5f;
    /// <summary>From the subject to the camera, in metres.</summary>
    public float range = 50;

    public override void CancelCoordEffect() { }

    public void Shake()
    {
        if (CalmMotion.IsOn || Subject is not { } subject || Camera.Main is not { } camera) return;
        if (Vector3.Distance(subject.Body.Position, camera.Object.Position) > range) return;
        ClientAPI.GetInputController()?.Object.Send("Shake", ShakePower);
    }

    protected override void Begin() => RunWhenDue();

    protected override void Run() => StartRoutine(Tremble(activationDelay > 0 ? activationDuration : 0));

    IEnumerable<Wait?> Tremble(float seconds)
    {
        var until = Clock.Time + seconds;
        do
        {
            Shake();
            yield return Wait.NextFrame;
        }
        while (Clock.Time < until);
        // Beside other effects, their time counts.
        if (Object.GetAll<CoordinatedEffect>().All(static effect => effect is SelvaneShakeCamera)) EndAfter(duration);
    }
}
