/*
 * Supplies the pieces the effect tests share: a game to run in, stage records, effects, a body
 * with bones, and ways to step and inspect an effect. Effect only prepares, so settings can still
 * be changed before Play, whereas Playing has already started the stages that are due at time
 * zero.
 */
using Qel;

namespace Tests.Fx;

/// <summary>The smallest records and rigs with which a staged effect can be played.</summary>
static class FxFixtures
{
    public static void Rehearse(Func<Game, Task> body) =>
        Play(body, new() { Screen = ScreenKind.None, Assemblies = [typeof(Diya.Art.ArtMakers).Assembly, typeof(Client).Assembly] });

    /// <summary>
    /// The first curve holds 1 throughout, so a stage is neither faded nor shrunk by default. The
    /// set action runs last and can replace any of these values.
    /// </summary>
    public static OndaraFxStage Record(int type, float from = 0, float to = 1, Action<OndaraFxStage>? set = null)
    {
        var record = new OndaraFxStage { type = type, lifeStart = from, lifeEnd = to, kf1Times = [0, 1], kf1Values = [1, 1] };
        set?.Invoke(record);
        return record;
    }

    /// <summary>Not yet playing. A test steps it by hand, so that its times are exact.</summary>
    public static OndaraFxEffect Effect(params OndaraFxStage[] stages) =>
        new SceneObject("Effect").Add<OndaraFxEffect>(effect => effect.definition = new() { name = "Trial", stages = [.. stages] });

    public static OndaraFxEffect Playing(params OndaraFxStage[] stages)
    {
        var effect = Effect(stages);
        effect.Play(owner: null);
        return effect;
    }

    public static OndaraFxEffect Authored(string name) => Resources.Load<Template>(StagedEffects.Folder + name)!.Make().Get<OndaraFxEffect>()!;

    public static SceneObject Rig(params string[] bones)
    {
        var rig = new SceneObject("Rig");
        // Bones stand one above the other, the first at height 1 and the second at 2, so a
        // position tells which bone it came from.
        foreach (var (i, bone) in bones.Index()) rig.Child(bone).LocalPosition = Vector3.Up * (i + 1);
        return rig;
    }

    public static void Run(this OndaraFxEffect effect, float seconds, float step = 1 / 32f)
    {
        // Time is rounded to whole steps: 0.1 s at the usual 1/32 becomes 3 steps, or about 0.094
        // s.
        for (var i = 0; i < MathF.Round(seconds / step); i++) effect.Step(step);
    }

    public static IReadOnlyList<ParticleStage.Particle> Particles(this OndaraFxEffect effect) =>
        [.. effect.LiveStages.OfType<ParticleStage>().SelectMany(stage => stage.Particles)];

    /// <summary>
    /// The number is a place among the live stages, not the index of a record, and the two part as
    /// soon as an earlier stage is missing.
    /// </summary>
    public static MeshRenderer Drawn(this OndaraFxEffect effect, int stage = 0) => effect.LiveStages[stage].Root.GetInChildren<MeshRenderer>()!;

    public static int Warnings => Log.Recent.Count(line => line.Level == LogLevel.Warning && line.Text.StartsWith("[OFX]", StringComparison.Ordinal));

    public static void Near(Vector3 expected, Vector3 actual, float within = 0.002f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"Expected {expected}, found {actual}.");
}
