/*
 * Runs one routine that readies skill effects ahead of their first use. Walk goes through the
 * templates of the skill database, and Prepare collects their distinct materials and starts
 * loading their sounds, with pauses between frames. Then Rehearse plays one effect silently, and
 * Draw hangs a tiny quad before the camera for each collected material. Once these have been
 * rendered they are removed and IsDone is set, which keeps later components from starting again.
 */
using System.Diagnostics;
using Qel;
using static Qel.OndaraFxEffect;

namespace Selvane;

/// <summary>
/// Makes the materials and loads the sounds of all skill effects, and draws each material once where nobody sees it,
/// so that the first cast of a skill does not stutter. Once in a run.
/// </summary>
public sealed class QelOndaraFxPrewarm : Component
{
    /// <summary>
    /// Counts stages, not effects, and runs on from one effect to the next: 100 stages pause after
    /// the 40th and the 80th.
    /// </summary>
    const int PerFrame = 40;
    const float QuadSize = 0.001f;

    readonly HashSet<Material> materials = [];
    readonly HashSet<SoundClip> clips = [];
    readonly List<SceneObject> quads = [];
    int effects, lookups, stages;

    public static bool IsDone { get; private set; }

    protected override void OnStarted()
    {
        if (!IsDone) StartRoutine(Prewarm());
    }

    /// <summary>
    /// The quads are children of the camera, so they would not go when this object does.
    /// </summary>
    protected override void OnDestroyed() => RemoveQuads();

    IEnumerator<Wait?> Prewarm()
    {
        yield return Wait.Frames(2);
        // IsDone stays false here, so a component started later tries again.
        if (OndaraSkillDatabase.Load() is not { } database)
        {
            Log.Warning("[OFX-PREWARM] no skill database");
            yield break;
        }
        var watch = Stopwatch.StartNew();
        foreach (var pause in Walk(database)) yield return pause;
        // Includes the frames waited for in between, not the work alone.
        var walked = watch.Elapsed.TotalMilliseconds;

        Rehearse();
        // Has to follow the walk, which fills the set. Without a main camera nothing is drawn, yet
        // the run still counts as done.
        if (Camera.Main is { } camera) quads.AddRange(materials.Select(material => Draw(material, camera)));
        // Taken now, because RemoveQuads empties the list before the log line is written.
        var drawn = quads.Count;
        // The quads must outlive this frame, or they would be gone before anything had rendered
        // them.
        yield return Wait.Frames(2);
        // A new kind of material may have to wait its turn.
        yield return Wait.Until(static () => Screen.IsComplete);
        RemoveQuads();

        IsDone = true;
        Log.Info($"[OFX-PREWARM] {effects} effects, {lookups} material lookups ({materials.Count} unique, {clips.Count} audio clips preloaded) "
            + $"in {walked:F0} ms over frames; variant draw {watch.Elapsed.TotalMilliseconds - walked:F0} ms for {drawn} quads");
    }

    IEnumerable<Wait> Walk(OndaraSkillDatabase database)
    {
        foreach (var template in TemplatesOf(database))
        {
            if (template.Sample.Get<OndaraFxEffect>() is not { definition: { } definition } effect) continue;
            effects++;
            foreach (var (index, stage) in definition.stages.Index())
            {
                // Textures and sounds are matched to stages by index; where a list is shorter, the
                // stage gets null.
                Prepare(stage, effect.stageTextures.ElementAtOrDefault(index), effect.stageSounds.ElementAtOrDefault(index));
                if (++stages % PerFrame == 0) yield return Wait.Frames(1);
            }
        }
    }

    /// <summary>
    /// The templates of universal effects, then for each stage of a skill its own and those of its
    /// variants. OfType drops the nulls, and Distinct keeps a shared template from being walked
    /// twice.
    /// </summary>
    static IEnumerable<Template> TemplatesOf(OndaraSkillDatabase database) => database.universal.Select(static fx => fx.prefabAsset)
        .Concat(database.skills.SelectMany(static skill => skill.fx)
            .SelectMany(static stage => stage.variants.Select(static variant => variant.prefabAsset).Prepend(stage.prefabAsset)))
        .OfType<Template>()
        .Distinct();

    void Prepare(OndaraFxStage stage, Texture? texture, SoundClip? sound)
    {
        // Add is true only the first time, so a clip shared by several stages is loaded once.
        if (stage.type == OndaraFxStage.Sound && sound is not null && clips.Add(sound)) _ = sound.Load();
        var material = stage.type switch
        {
            OndaraFxStage.Particles or OndaraFxStage.Light => GetMaterial(texture, stage.additive, MatKind.Particle),
            OndaraFxStage.Plane => GetMaterial(texture, additive: true, MatKind.Plane),
            OndaraFxStage.Model => GetMaterial(texture, additive: false, MatKind.Model),
            _ => null,
        };
        // Sounds and unlisted types have no material, and do not count as lookups.
        if (material is null) return;
        lookups++;
        materials.Add(material);
    }

    /// <summary>The code that plays effects is slow the first time, too. This one has every kind of stage.</summary>
    static void Rehearse()
    {
        if (Resources.Load<Template>("Fx/HOLY_CST")?.Make().Get<OndaraFxEffect>() is not { } effect) return;
        // Must come before Play, or the rehearsal could be heard.
        effect.muteSound = true;
        effect.Play(owner: null);
        // Goes within the same frame, with no pause since Play.
        effect.Object.DestroyNow();
    }

    /// <summary>Draws a material once, on something that hangs on the camera: that may turn while it waits.</summary>
    static SceneObject Draw(Material material, Camera camera)
    {
        // Stands at nine tenths of the camera's range, so within what it draws: 900 for a range of
        // 1000, and never nearer than 1.
        var quad = new SceneObject("ofx_warm", camera.Object)
        {
            LocalPosition = Vector3.Forward * MathF.Max(0.9f * camera.Far, 1),
            LocalScale = Vector3.One * QuadSize,
        };
        quad.Add<MeshRenderer>(look =>
        {
            look.Mesh = Quad();
            look.Material = material;
            look.CastsShadow = false;
            look.TakesShadow = false;
        });
        return quad;
    }

    void RemoveQuads()
    {
        // A quad may already be gone along with its camera, hence the check.
        foreach (var quad in quads) quad.Live()?.Destroy();
        quads.Clear();
    }
}
