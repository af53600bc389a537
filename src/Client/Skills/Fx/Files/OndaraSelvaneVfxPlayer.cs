using Selvane;

namespace Qel;

/// <summary>Plays the framework's effect files on a caster and its target, with the artists' edits, and keeps what it has made.</summary>
public sealed partial class OndaraSelvaneVfxPlayer : Component
{
    const float UsualReach = 50;

    static readonly string[] reportedSockets = ["Root", "Main Hand", "Off Hand", "Armor", "Wings"];

    /// <summary>The size of everything that it makes, as a factor.</summary>
    public float scale = 1;
    /// <summary>In seconds: a broken file leaves nothing behind.</summary>
    public float maxLifetime = 12;
    /// <summary>Effects that follow a socket do not take its scale. Without this, none follows at all.</summary>
    public bool cancelSocketScale = true;

    // The caster sets these before each play.
    public Func<string, SceneObject?>? casterSocket, targetSocket;
    public Vector3 impactPoint;
    public SceneObject? targetRoot;

    /// <summary>Effects, bolts, impacts and the hosts of sounds.</summary>
    readonly List<SceneObject> live = [];

    public string SocketScaleReport { get; private set; } = "";

    /// <summary>The game time at which the last bolt lands.</summary>
    public double ProjectileEta { get; private set; }

    /// <summary>The list that it returns fills as the file's objects appear.</summary>
    public List<SceneObject> Play(SelvaneCoord? coord, float lifetimeHint)
    {
        List<SceneObject> made = [];
        if (coord is null) return made;
        foreach (var (i, emitter) in coord.emitters.Index())
            PlayEmitter(emitter, OndaraVfxEdits.Lookup(OndaraVfxEdits.EmitterKey(coord.path, i)), lifetimeHint, made);
        foreach (var (i, sound) in coord.sounds.Index())
            PlaySound(sound, OndaraVfxEdits.Lookup(OndaraVfxEdits.SoundKey(coord.path, i)));
        foreach (var (i, projectile) in coord.projectiles.Index())
            PlayProjectile(projectile, OndaraVfxEdits.Lookup(OndaraVfxEdits.ProjectileKey(coord.path, i)), made);
        return made;
    }

    public void PlayAddition(VfxAddition? addition)
    {
        if (addition?.prefab is null) return;
        var emitter = new SelvaneEmitter
        {
            prefab = addition.prefab,
            prefabPath = "(addition)",
            target = addition.onTarget ? SelvaneEmitter.OnTarget : SelvaneEmitter.OnCaster,
            slot = string.IsNullOrEmpty(addition.socket) ? "Root" : addition.socket,
            delay = addition.delay,
            duration = addition.duration,
            loop = addition.loop,
            parent = addition.parentToSocket,
            pos = addition.offset,
            rot = addition.rotation,
            scale = Vector3.One * OrOne(addition.scale),
            setScale = true,
        };
        StartRoutine(Emit(emitter, lifetimeHint: 0, made: []));
        PlaySound(new() { clip = addition.sound, delay = addition.delay, loop = addition.loop }, edit: null);
    }

    public void StopAll()
    {
        StopRoutines();
        ProjectileEta = 0;
        Kill(live);
    }

    public void Kill(List<SceneObject>? made)
    {
        if (made is null) return;
        foreach (var thing in made) thing.Live()?.Destroy();
        made.Clear();
    }

    // Its routines stop with it, and nobody else would take away what stands in the world.
    protected override void OnDisabled() => StopAll();

    public string DescribeSockets()
    {
        if (casterSocket is null) return "no caster sockets bound";
        static string Scale(SceneObject? socket) => socket?.Scale is { } size ? $"({size.X:0.###}, {size.Y:0.###}, {size.Z:0.###})" : "—";
        return SocketScaleReport = string.Concat(reportedSockets.Select(name => $"{name} {Scale(casterSocket(name).Live())}   "));
    }

    void PlaySound(SelvaneSound sound, VfxPlacementEdit? edit)
    {
        if (edit?.mode == VfxEditMode.Mute || (edit?.sound ?? sound.clip) is not { } clip) return;
        StartRoutine(Sound(sound, clip, edit is { overrideTiming: true } ? edit.delay : sound.delay));
    }

    IEnumerator<Wait?> Sound(SelvaneSound sound, SoundClip clip, float delay)
    {
        if (delay > 0) yield return Capped(delay);
        var host = Keep(new("SLV_SFX_" + clip.Name, Object));
        var reach = sound.maxDistance > 0 ? sound.maxDistance : UsualReach;
        new SoundRecipe(sound.spatial, OrOne(sound.volume), reach, IsLinear: true, Group: "SFX") { Loops = sound.loop }.PlayOn(host, clip);
        host.DestroyAfter(sound.loop ? maxLifetime : MathF.Max(clip.Length, 0.1f));
    }

    SceneObject Keep(SceneObject thing)
    {
        live.RemoveAll(static known => known.Destroyed);
        live.Add(thing);
        return thing;
    }

    /// <summary>A staged effect does not start by itself, and takes its size from its own unit.</summary>
    SceneObject Make(Template template, string prefix, Vector3 place, Quaternion turn, Func<Vector3, Vector3> sized, bool loops)
    {
        var thing = Keep(template.Make(place, turn));
        thing.Name = prefix + template.Name;
        thing.LocalScale = sized(thing.LocalScale) * scale;
        if (thing.Get<OndaraFxEffect>() is { } staged)
        {
            staged.unitScale *= thing.LocalScale.X;
            staged.Play(owner: null, loopOverride: loops);
        }
        return thing;
    }

    Wait Capped(float seconds) => Wait.Seconds(MathF.Min(seconds, maxLifetime));

    static float OrOne(float value) => value > 0 ? value : 1;
}
