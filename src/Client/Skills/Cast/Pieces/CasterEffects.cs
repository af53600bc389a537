/*
 * Turns a stage of a skill into an object in the world. Spawn asks Choose which template to show
 * and Place where it goes, makes the object, and hands it to PlayStaged, PlayReplaced or PlayBaked
 * according to what it carries. Each of these sets the object going and returns the seconds it may
 * live, which Keep uses to time its destruction. Choose answers null when there is nothing to
 * show, and Spawn then returns null before anything is made.
 */
namespace Qel;

/// <summary>Shows the stages of skills: which template it is, and how each kind of template is set going.</summary>
sealed partial class CasterEffects(ICast caster, CasterBody body, CastTarget target, CastSounds sounds, CastTrace trace)
{
    /// <summary>The metres in an effect's unit, on a character of usual size.</summary>
    const float MetresAUnit = 0.1f;
    /// <summary>Seconds that a staged effect gets beyond its duration, for its last particles.</summary>
    const float Afterglow = 3.5f;

    /// <summary>
    /// Choose tests these pairs before it looks at corrections, so a slot with a prefab of its own
    /// cannot bring such a stage back.
    /// </summary>
    static readonly HashSet<(int Skill, string Stage)> NeverInOndara =
        [(3128, SkillStages.Ready), (3007, SkillStages.Activate), (3163, SkillStages.Ready)];

    /// <summary>
    /// ApplyScale multiplies all three into an object, while a staged effect gets only effectScale,
    /// through UnitScale: 2 makes its unit 0.2 metres. PlayReplaced reads none of them and takes
    /// its scale from the slot.
    /// </summary>
    public float effectScale = 1, particleScale = 1, meshScale = 1;
    /// <summary>Whether a level for whose band a stage has no variant shows nothing, rather than the lowest band.</summary>
    public bool clientExactLevelRows = true;

    /// <summary>
    /// May hold objects that are already destroyed, since they go at their own time. Keep drops
    /// them at the next addition, and Spawned filters them out for readers.
    /// </summary>
    readonly List<SceneObject> _spawned = [];

    /// <param name="Look">The stage itself, or its variant for the level.</param>
    /// <param name="IsReplaced">Whether the template comes from a correction or an older effect, and not from the database.</param>
    public sealed record Showing(SkillFxStage Stage, SkillFx Look, Template Template, FxSlot? Slot, bool IsReplaced)
    {
        /// <summary>
        /// Used only in traces; 0 when the stage itself is shown.
        /// </summary>
        public int Row => (Look as SkillFxVariant)?.offset ?? 0;
        /// <summary>
        /// A variant without a life of its own takes that of its stage.
        /// </summary>
        public float Life => Look.life > 0 ? Look.life : Stage.life;
    }

    /// <summary>Its effects that are still in the world.</summary>
    public IEnumerable<SceneObject> Spawned => _spawned.Where(thing => thing.Exists());

    /// <summary>The metres in a unit of this character's effects.</summary>
    public float UnitScale => effectScale * MetresAUnit;

    /// <summary>Shows a stage, and takes it away when its time is up. Whatever is missing costs the effect, never the caster.</summary>
    public SceneObject? Spawn(SkillFxStage? st, int level, Vector3 opponentFeet, bool loop, float lifetime, bool forceSelf = false)
    {
        // While the framework's files supply the effects, nothing is made here, since
        // EffectFiles.FireSelvane shows the stage instead.
        if (st is null || OndaraSkillCaster.RemoteFxHidden(caster.Object) || caster.UsingSelvaneVfx) return null;
        if (Choose(st, level) is not { } showing) return null;
        // A slot's loop counts only together with overrideLoop. It has to be settled before the
        // Play methods run, because they reckon the lifetime from it.
        if (showing.Slot is { overrideLoop: true } slot) loop = slot.loop;
        var place = Place(showing, opponentFeet, forceSelf);
        var shown = showing.Template.Make(place.Position, place.Rotation, place.Parent);
        var name = showing.IsReplaced ? showing.Template.Name : showing.Look.fxName;
        shown.Name = name.Length > 0 ? $"FX_{st.stage}_{name}" : $"FX_{st.stage}";
        // The order of the tests matters. A staged effect is played as such even when it came from
        // a correction, and a replacement with an OndaraEffectRoot is played as a baked one, so
        // neither gets the slot's scale and offset, which only PlayReplaced applies.
        if (shown.Get<OndaraFxEffect>() is { } staged) lifetime = PlayStaged(staged, showing, place, opponentFeet, loop, lifetime);
        else if (showing.IsReplaced && shown.Get<OndaraEffectRoot>() is null) lifetime = PlayReplaced(shown, showing, place, loop, lifetime);
        else lifetime = PlayBaked(shown, showing, place, loop, lifetime);
        return Keep(shown, lifetime);
    }

    /// <summary>Takes it away when its time is up.</summary>
    public SceneObject Keep(SceneObject shown, float lifetime)
    {
        _spawned.RemoveAll(static thing => thing.Destroyed);
        _spawned.Add(shown);
        shown.DestroyAfter(lifetime);
        return shown;
    }

    /// <summary>
    /// The first match wins: barred pair, missing variant, mute, the slot's prefab, the legacy hit,
    /// then the template of the variant or stage. Each refusal is traced with its reason, except
    /// that of a stage with fxId 0 and no template, which is silent.
    /// </summary>
    Showing? Choose(SkillFxStage st, int level)
    {
        var skill = caster.Current?.pcSkillId ?? 0;
        if (NeverInOndara.Contains((skill, st.stage))) return Nothing($"{st.stage} {st.fxName}: not in Ondara's effect files");
        var variant = st.ForLevel(level, clientExactLevelRows, out var band);
        // A stage that has no variants at all is not refused here: it stands for every level and
        // is shown itself.
        if (variant is null && clientExactLevelRows && st.variants.Count > 0)
            return Nothing($"{st.stage} row+{band} (fxId {st.fxId + band}) is not in the effect table — nothing is shown");
        var look = (SkillFx?)variant ?? st;
        var slot = caster.SlotOf(skill, st.stage);
        if (slot is { mute: true }) return Nothing($"{st.stage} muted by override");
        if (slot?.prefab is { } corrected) return new(st, look, corrected, slot, IsReplaced: true);
        // Only an impact asks for the legacy hit. The bolt of the same pair is ignored here.
        if (st.stage == SkillStages.Impact && LegacyBolts.Fx(skill, out _, out var hit) && hit is not null)
        {
            trace.Tr("fx", $"impact → legacy {hit.Name}");
            return new(st, look, hit, slot, IsReplaced: true);
        }
        // A variant without a prefab borrows that of its stage, yet stays the look, so its own
        // name, life and sound still count.
        if ((look.prefabAsset ?? st.prefabAsset) is { } own) return new(st, look, own, slot, IsReplaced: false);
        return st.fxId == 0 ? null : Nothing($"{st.stage} {st.fxName} fxId={st.fxId}: no baked prefab");

        Showing? Nothing(FormattableString why)
        {
            trace.Tr("fx", why);
            return null;
        }
    }

    // Each of the three tells how long its object has to live.

    float PlayStaged(OndaraFxEffect effect, Showing showing, Placement place, Vector3 opponentFeet, bool loop, float lifetime)
    {
        var shown = effect.Object;
        var look = showing.Look;
        // Taken off the socket so that Play starts it without a parent; it goes under its owner
        // afterwards. In the world it is its own owner, which is why the later SetParent is
        // skipped there.
        shown.SetParent(null);
        var owner = place.Side switch
        {
            EffectSide.World => shown,
            EffectSide.Caster => caster.Object,
            _ => target.Root ?? StandIn("__fxowner_opponent", opponentFeet, lifetime),
        };
        var socket = CasterBody.SocketName(place.Socket);
        effect.unitScale = UnitScale;
        effect.muteSound = !sounds.LayerOn(showing.Stage.stage);
        effect.playerOwned = true;
        effect.soundOverride = showing.Slot?.sound ?? effect.soundOverride;
        effect.Play(owner, place.Side == EffectSide.World ? null : RigOf(place), socket, loop);
        if (owner != shown) shown.SetParent(owner);
        var duration = effect.definition?.duration ?? 0;
        trace.Tr("fx", $"{showing.Stage.stage} {look.fxName} row+{showing.Row} fxId={look.fxId} where={place.Where} engine-runtime",
            $" owner={owner.Name} socket={socket} stages={effect.definition?.stages.Count ?? 0} dur={duration:F2} loop={loop}");
        // A loop lives as long as the caller said. Otherwise the longer time wins: with a lifetime
        // of 4 and a duration of 2, 2 + 3.5 gives 5.5 seconds.
        return loop ? lifetime : MathF.Max(lifetime, duration + Afterglow);
    }

    /// <summary>
    /// Scale and offset come from the slot, and the offset is turned by the effect's rotation, so
    /// it follows the way the effect faces. Without a loop, each emitter is stopped from repeating
    /// and may lengthen the lifetime: duration 2, longest particle 1.5 and delay 0.5 keep the
    /// object for at least 4 seconds. With a loop the emitters are left as the template has them.
    /// </summary>
    float PlayReplaced(SceneObject shown, Showing showing, Placement place, bool loop, float lifetime)
    {
        shown.LocalScale *= showing.Slot?.scale ?? 1;
        shown.Position += shown.Rotation * (showing.Slot?.offset ?? Vector3.Zero);
        foreach (var emitter in loop ? [] : shown.GetAllInChildren<ParticleEmitter>(inactive: true))
        {
            lifetime = MathF.Max(lifetime, emitter.Duration + emitter.Lifetime.To + emitter.StartDelay);
            emitter.Loops = false;
        }
        trace.Tr("fx", $"{showing.Stage.stage} overridden → {showing.Template.Name} where={place.Where} parent={place.ParentName}",
            $" scale={shown.LocalScale.X:F2} loop={loop} life={lifetime:F2}");
        return lifetime;
    }

    /// <summary>
    /// Scales the object, binds its parts to the rig, and sees to its sound. The life from the
    /// table only fills in a root that has no totalLife of its own.
    /// </summary>
    float PlayBaked(SceneObject shown, Showing showing, Placement place, bool loop, float lifetime)
    {
        var stage = showing.Stage.stage;
        var look = showing.Look;
        var life = showing.Life;
        ApplyScale(shown);
        if (shown.Get<OndaraEffectRoot>() is { } root)
        {
            if (RigOf(place) is { } rig && root.AttachSockets(rig) is > 0 and var bound)
                trace.Tr("fx", $"{stage}: {bound} stage(s) attached to rig sockets");
            root.SetLoop(loop);
            if (root.totalLife <= 0 && life > 0) root.totalLife = life;
        }
        // Clip and start are read from the same record, so a variant's clip is never played from
        // its stage's starting point.
        var heard = look.soundClip is null ? showing.Stage : look;
        var hasAudio = shown.Get<SoundSource>() is not null;
        trace.Tr("fx", $"{stage} {look.fxName} row+{showing.Row} fxId={look.fxId} where={place.Where} parent={place.ParentName}",
            $" pos={shown.Position:F2} scale={shown.Scale.X:F3} life={life:F2} loop={loop}",
            $" sound={heard.soundClip?.Name ?? "-"} prefabAudio={hasAudio}");
        // A muted layer silences the sources inside the template. Otherwise the clip from the
        // table is played only if the object has no source of its own, or both would be heard.
        if (!sounds.LayerOn(stage)) shown.GetAllInChildren<SoundSource>(inactive: true).ForEach(static source => source.Enabled = false);
        else if (!hasAudio) sounds.PlayFx(heard.soundClip, heard.soundStart, loop);
        // The half second is added only to a life from the table. Life 2 with a clip of 3.2
        // seconds gives 3.2, life 4 gives 4.5, and without a life the caller's lifetime is
        // compared with the clip.
        return loop ? lifetime : MathF.Max(AnimationLength(shown), life > 0 ? life + 0.5f : lifetime);
    }

    /// <summary>
    /// Looping clips have no end to wait for and are left out. DefaultIfEmpty yields 0 where no
    /// clip remains, as Max would throw on an empty sequence.
    /// </summary>
    static float AnimationLength(SceneObject shown) => shown.GetAllInChildren<ClipPlayer>(inactive: true)
        .SelectMany(player => player.Clips).Where(clip => !clip.Loops).Select(clip => clip.Length).DefaultIfEmpty().Max();

    /// <summary>
    /// Multiplies the sizes that are there, so a second call on the same object would scale it
    /// again.
    /// </summary>
    public void ApplyScale(SceneObject go)
    {
        go.LocalScale *= effectScale;
        foreach (var emitter in go.GetAllInChildren<ParticleEmitter>(inactive: true))
            emitter.StartSize = new(emitter.StartSize.From * particleScale, emitter.StartSize.To * particleScale);
        // A mesh on an emitter's object is passed over, because particleScale has already dealt
        // with that emitter.
        foreach (var mesh in go.GetAllInChildren<MeshRenderer>(inactive: true))
            if (mesh.Get<ParticleEmitter>() is null) mesh.Object.LocalScale *= meshScale;
    }
}
