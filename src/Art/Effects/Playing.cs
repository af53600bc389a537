namespace Diya.Art;

/// <summary>Moves its object for a short while, and then rests.</summary>
sealed class Playing : Component
{
    public float Seconds = 1;
    /// <summary>Told the share of the time that has passed, from 0 to 1.</summary>
    public Action<float>? Pose;

    float age;

    public static void Add(SceneObject to, float seconds, Action<float> pose) => to.Add<Playing>(play => (play.Seconds, play.Pose) = (seconds, pose));

    protected override void OnCreated() => Pose?.Invoke(0);

    protected override void OnFrame()
    {
        age += Clock.Step;
        Pose?.Invoke(Maths.Clamp01(age / Seconds));
        Enabled = age < Seconds;
    }
}
