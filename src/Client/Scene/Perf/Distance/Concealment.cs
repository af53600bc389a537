/*
 * Hiding flags the object, then records which emitters were playing, how fast each animator ran
 * and, if asked, which colliders were enabled. Showing puts back just what was recorded and
 * empties the lists, so they hold entries only while the object is hidden.
 */
namespace Qel;

/// <summary>Takes a thing out of the picture with all that plays on it, and brings it back just as it was.</summary>
sealed class Concealment(SceneObject thing, bool withColliders = false)
{
    readonly List<ParticleEmitter> stopped = [];
    readonly List<(Animator Animator, float Speed)> stilled = [];
    readonly List<Collider> opened = [];

    public bool IsHidden { get; private set; }

    public void Hide(bool hidden)
    {
        // A repeated request must end here: a second Rest would record the speed 0 that the first
        // one set, and Resume would then leave the animators frozen.
        if (hidden == IsHidden) return;
        IsHidden = hidden;
        thing.Live()?.Hidden = hidden;
        if (hidden) Rest();
        else Resume();
    }

    void Rest()
    {
        if (thing.Destroyed) return;
        stopped.AddRange(thing.GetAllInChildren<ParticleEmitter>(inactive: true).Where(static emitter => emitter.IsPlaying));
        foreach (var emitter in stopped)
        {
            emitter.Stop(children: false);
            emitter.Clear(children: false);
        }
        foreach (var animator in thing.GetAllInChildren<Animator>(inactive: true))
        {
            stilled.Add((animator, animator.Speed));
            animator.Speed = 0;
        }
        if (!withColliders) return;
        opened.AddRange(thing.GetAllInChildren<Collider>(inactive: true).Where(static collider => collider.Enabled));
        foreach (var collider in opened) collider.Enabled = false;
    }

    void Resume()
    {
        // Live skips whatever was destroyed while hidden; emitters below others have their own
        // entries, hence children: false.
        foreach (var emitter in stopped) emitter.Live()?.Play(children: false);
        foreach (var (animator, speed) in stilled) animator.Live()?.Speed = speed;
        foreach (var collider in opened) collider.Live()?.Enabled = true;
        stopped.Clear();
        stilled.Clear();
        opened.Clear();
    }
}
