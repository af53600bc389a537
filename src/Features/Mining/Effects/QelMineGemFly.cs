namespace Qel;

/// <summary>A find pops up, flies to the player in an arc, and is picked up with a sound.</summary>
public sealed class QelMineGemFly : Component
{
    const float PopSeconds = 0.35f, DegreesASecond = 540, ChestHeight = 1.3f, Arch = 0.8f, ScaleOnArrival = 0.4f;

    public SceneObject? target;
    /// <summary>Seconds before it moves at all.</summary>
    public float delay;
    /// <summary>How high it pops, and how long the flight takes after that.</summary>
    public float pop = 1.6f, seconds = 0.85f;
    public SoundClip? clip;

    Vector3 start, popTo;
    float t;

    protected override void OnStarted()
    {
        var aside = Chance.InsideCircle.Normalised * Chance.Range(0.6f, 1.2f);
        start = Object.Position;
        popTo = Object.Position + new Vector3(aside.X, pop, aside.Y);
    }

    protected override void OnFrame()
    {
        if (delay > 0) delay -= Clock.Step;
        else if (target.Live() is { } goal) Move(goal.Position + Vector3.Up * ChestHeight);
        else Object.Destroy();
    }

    void Move(Vector3 end)
    {
        t += Clock.Step;
        Object.Turn(Vector3.Up, DegreesASecond * Clock.Step);
        if (t < PopSeconds)
        {
            Object.Position = Vector3.Lerp(start, popTo, 1 - MathF.Pow(1 - t / PopSeconds, 2));
            return;
        }
        var flown = Maths.Clamp01((t - PopSeconds) / MathF.Max(seconds, 0.1f));
        var top = (end + popTo) / 2 + Vector3.Up * Arch;
        // By the square, so that it keeps to the rising leg for longer.
        Object.Position = Vector3.Lerp(Vector3.Lerp(popTo, top, flown), Vector3.Lerp(top, end, flown), flown * flown);
        Object.LocalScale = Vector3.One * float.Lerp(Object.LocalScale.X, ScaleOnArrival, 0.15f * flown);
        if (flown < 1) return;
        QelMineWorld.PlayAt(clip, end, 0.6f);
        Object.Destroy();
    }
}
