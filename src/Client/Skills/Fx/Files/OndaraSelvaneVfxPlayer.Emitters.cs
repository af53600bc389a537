/*
 * Turns one emitter of an effect file, with any edit to it, into routines that wait, find a
 * socket, make the effect there and destroy it when its time is up. PlayEmitter decides which
 * versions run, and Emit does the waiting and placing. An effect is in the caller's list only
 * while it stands; the player's own list holds it too, which is how StopAll reaches it once the
 * routines are stopped.
 */
namespace Qel;

// What stands at a socket for a while.
public sealed partial class OndaraSelvaneVfxPlayer
{
    const string OntoTarget = "Target";

    void PlayEmitter(SelvaneEmitter emitter, VfxPlacementEdit? edit, float lifetimeHint, List<SceneObject> made)
    {
        var mode = edit?.mode ?? VfxEditMode.Keep;
        if (mode is VfxEditMode.Keep or VfxEditMode.Alongside && emitter.prefab is not null) StartRoutine(Emit(emitter, lifetimeHint, made));
        if (edit is { mode: VfxEditMode.Replace or VfxEditMode.Alongside, prefab: not null })
            StartRoutine(Emit(Edited(emitter, edit), lifetimeHint, made));
    }

    static SelvaneEmitter Edited(SelvaneEmitter emitter, VfxPlacementEdit edit)
    {
        // A copy, because the emitter belongs to the loaded file and a change to it would show in
        // later plays. Offset and rotation add to the file's values, while the scale replaces
        // them: a file scale of 2 with an edit of 1.5 gives 1.5.
        var edited = emitter with
        {
            prefab = edit.prefab,
            pos = emitter.pos + edit.offset,
            rot = emitter.rot + edit.rotation,
            scale = Vector3.One * OrOne(edit.scale),
            setScale = true,
        };
        if (edit is { overrideSocket: true, socket: OntoTarget }) edited.target = SelvaneEmitter.OnTarget;
        else if (edit.overrideSocket) edited.slot = edit.socket;
        if (edit.overrideTiming)
        {
            edited.delay = edit.delay;
            edited.duration = edit.duration;
            edited.loop = edit.loop;
        }
        return edited;
    }

    IEnumerator<Wait?> Emit(SelvaneEmitter emitter, float lifetimeHint, List<SceneObject> made)
    {
        if (emitter.delay > 0) yield return Capped(emitter.delay);
        // Looked up after the delay, so the effect appears where the socket is by then. Without a
        // target socket, the impact point and the player's own rotation serve.
        var socket = emitter.target == SelvaneEmitter.OnTarget ? TargetSocket(emitter.slot) : CasterSocket(emitter.slot);
        var facing = (socket ?? Object).Rotation;
        var place = (socket?.Position ?? impactPoint) + Vector3.Up * emitter.additionalY + facing * emitter.pos;
        var turn = emitter.lookAtCamera && Camera.Main is { } camera
            ? Quaternion.Look(place - camera.Object.Position)
            : facing * Quaternion.FromAngles(emitter.rot);

        // A scale of zero would make the effect invisible, so it counts as 1.
        var chosen = emitter.scale == Vector3.Zero ? Vector3.One : emitter.scale;
        var effect = Make(emitter.prefab!, "SLV_", place, turn, own => emitter.setScale ? chosen : own, emitter.loop);
        made.Add(effect);
        var holder = emitter.parent && cancelSocketScale && socket is not null ? Hold(effect, socket) : null;

        yield return Capped(Lifetime(emitter, lifetimeHint));
        // Destroying the holder takes the effect below it along. Live skips what Kill has already
        // destroyed.
        made.Remove(effect);
        (holder ?? effect).Live()?.Destroy();
    }

    /// <summary>Hangs an effect on a socket by way of a holder that cancels the socket's scale.</summary>
    SceneObject Hold(SceneObject effect, SceneObject socket)
    {
        // On a socket of scale 2 the holder gets 0.5, so the effect below it keeps its size.
        var holder = Keep(new("SLV_socket", socket) { LocalScale = OndaraFxEffect.Unscaled(Vector3.One, socket) });
        effect.SetParent(holder);
        return holder;
    }

    float Lifetime(SelvaneEmitter emitter, float hint)
    {
        // With a duration of 3 and a hint of 5, a loop stands for 5 seconds and anything else for
        // 3. With neither set, maxLifetime decides.
        var seconds = emitter.duration > 0 ? emitter.duration : hint > 0 ? hint : maxLifetime;
        return emitter.loop ? MathF.Max(seconds, hint) : seconds;
    }

    /// <summary>
    /// The caster falls back to the player's own object. The target gives null instead, since Emit
    /// and Fly each have their own substitute.
    /// </summary>
    SceneObject CasterSocket(string name) => casterSocket?.Invoke(name).Live() ?? Object;
    SceneObject? TargetSocket(string name) => targetSocket?.Invoke(name).Live();
}
