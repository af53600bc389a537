namespace Qel;

/// <summary>Stands in for the target of a caster that has none. There is one at most.</summary>
public sealed class OndaraSkillDummy : Component, IOndaraTarget
{
    public const string Path = "Skills/PracticeDummy";
    const float ShortestHit = 0.3f, LongestHit = 3, IdleFade = 0.15f;

    static readonly string[] DinNames = ["Din", "Left_Din", "Front_Din", "Right_Din", "Back_Din"];
    static OndaraSkillDummy? instance;

    Animator? animator;
    string? hitState, idleState;
    SceneObject[] dins = [];
    Routine? reaction;

    public SceneObject Root => Object;

    public static OndaraSkillDummy? Ensure(Vector3 feet, Vector3 faceTowards)
    {
        // A dummy that was destroyed elsewhere fails Live, so a new one is made in its place.
        instance = instance.Live() ?? Make();
        instance?.Place(feet, faceTowards);
        return instance;
    }

    public static void Remove()
    {
        instance.Live()?.Object.Destroy();
        instance = null;
    }

    static OndaraSkillDummy? Make()
    {
        if (Resources.Load<Template>(Path)?.Make() is not { } body)
        {
            Log.Warning($"[Skills] the practice dummy template \"{Path}\" is missing; the editor's skill-database builder makes it");
            return null;
        }
        body.Name = "__PracticeDummy";
        return body.GetOrAdd<OndaraSkillDummy>();
    }

    protected override void OnCreated()
    {
        animator = GetInChildren<Animator>();
        dins = [.. Object.Tree().Where(part => DinNames.Contains(part.Name))];
        // Stays null when no clip name has this ending, and Hit then does nothing.
        hitState = ClipEndingIn("_HIT");
        idleState = ClipEndingIn("_STD", "_IDL");
    }

    public void Place(Vector3 feet, Vector3 faceTowards)
    {
        Object.Position = feet;
        // Facing a point almost at its own feet gives no usable direction, so the old rotation
        // stays.
        if ((faceTowards - feet).Flat is { SquaredLength: > 0.001f } way) Object.Rotation = Quaternion.Look(way);
        // Idle must not cut off a flinch that is still running.
        if (animator is null || idleState is null || reaction is { IsRunning: true }) return;
        if (!animator.Current.Is(idleState)) animator.Play(idleState);
    }

    /// <summary>
    /// Without such parts MinBy gives null, and the dummy's own object serves.
    /// </summary>
    public SceneObject NearestDin(Vector3 attackerPos) => dins.MinBy(din => (din.Position - attackerPos).SquaredLength) ?? Object;

    public void Hit()
    {
        if (animator is null || hitState is null) return;
        // Left running, the earlier flinch would fade to idle in the middle of the new one.
        reaction?.Stop();
        reaction = StartRoutine(Flinch(animator, hitState));
    }

    IEnumerator<Wait?> Flinch(Animator body, string hit)
    {
        body.Play(hit);
        yield return Wait.NextFrame;
        // Read a frame after Play, so that Current can be the hit state; a clip of 5 seconds is
        // held for 3, one of 0.1 for 0.3.
        yield return Wait.Seconds(Math.Clamp(body.Current.Length, ShortestHit, LongestHit));
        if (idleState is not null) body.CrossFade(idleState, IdleFade);
    }

    string? ClipEndingIn(params string[] endings) => animator?.Clips.Select(clip => clip.Name)
        .FirstOrDefault(name => endings.Any(ending => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase)));
}
