/*
 * Measures staged effects in three ways: the first use of each recipe, the stepping of 120 effects
 * alone, and whole frames of the yard with them. Run places twenty casters and takes the idle yard
 * as the base for comparison. First uses come before the other effects are made, since a template
 * loaded earlier would no longer be a first use. The effects then stay alive through the remaining
 * measurements.
 */
using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>Twenty casters on the causeway, each under six effects at once; and what an effect costs the first time.</summary>
static class StagedEffectBench
{
    const int Casters = 20, Frames = 300;
    const float Step = 1 / 30f;

    [Measures("effects")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        SceneObject[] casters = [.. Enumerable.Range(0, Casters).Select(Caster)];
        Pace.Measure($"the yard with {Casters} idle casters");
        MeasureFirstUse(casters[0]);

        var statuses = FxStatuses.All.Keys.ToArray();
        List<OndaraFxEffect> effects = [];
        foreach (var (i, caster) in casters.Index())
        {
            // Elements repeat when there are fewer than casters, but statuses do not: there must
            // be at least twenty, or the index runs out.
            var element = FxElement.All[i % FxElement.All.Length].Word;
            string[] names = [element + "_RDY", element + "_CST", element + "_STA", element + "_RAIN", element + "_NOVA", statuses[i]];
            effects.AddRange(names.Select(name => Play(name, caster, loops: true)));
        }
        MeasureSteps(effects);
        Pace.Measure("the yard with all of them casting");
        // Static, and so for all effects at once; it comes last to leave the earlier figures at
        // full density.
        OndaraFxEffect.ParticleDensity = 0.5f;
        Pace.Measure("the same at half the density of particles");
        Engine.Stop();
    }

    /// <summary>
    /// Rows of four, two apart and three deep: number 5 stands at x -1, z -1.
    /// </summary>
    static SceneObject Caster(int i) => Resources.Load<Template>("Bodies/Man/Traveller")!
        .Make(new Vector3(i % 4 * 2 - 3, 0, i / 4 * 3 - 4), Quaternion.Identity);

    static OndaraFxEffect Play(string name, SceneObject owner, bool loops)
    {
        var effect = Resources.Load<Template>(StagedEffects.Folder + name)!.Make().Get<OndaraFxEffect>()!;
        effect.Play(owner, loopOverride: loops);
        return effect;
    }

    static void MeasureFirstUse(SceneObject caster)
    {
        foreach (var (ending, _) in StagedEffects.Recipes)
        {
            var watch = Stopwatch.StartNew();
            // Asking for the sample here puts its cost into the first figure. Play then loads the
            // same template, and the second figure is only what came after.
            _ = Resources.Load<Template>($"{StagedEffects.Folder}FIRE_{ending}")!.Sample;
            var painted = watch.Elapsed.TotalMilliseconds;
            var effect = Play("FIRE_" + ending, caster, loops: false);
            Console.WriteLine($"the first {ending}: {painted:0.0} ms to paint, {watch.Elapsed.TotalMilliseconds - painted:0.0} ms to start");
            // Gone before the next one is timed, and before the yard is filled.
            effect.Object.DestroyNow();
        }
    }

    /// <summary>The effects are stepped by hand, so that only their own code is timed.</summary>
    static void MeasureSteps(List<OndaraFxEffect> effects)
    {
        // These frames are not timed; they let the looping effects get going, so that the steps
        // below meet them with particles in the air.
        for (var i = 0; i < Frames; i++) Engine.Frame();
        effects.ForEach(effect => effect.Enabled = false);
        List<(double Ms, long Bytes, int Particles)> frames = new(Frames);
        for (var i = 0; i < Frames; i++)
        {
            var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            // A fixed thirtieth of a second whatever the real frame took, so 300 steps are ten
            // seconds of each effect.
            foreach (var effect in effects) effect.Step(Step);
            var ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            var bytes = GC.GetAllocatedBytesForCurrentThread() - allocated;
            // Counted after time and bytes are read, because the query allocates too. The engine's
            // frame below is likewise outside the figures.
            frames.Add((ms, bytes, effects.SelectMany(effect => effect.LiveStages).OfType<ParticleStage>().Sum(stage => stage.Particles.Count)));
            Engine.Frame();
        }
        // Back in the engine's hands, which the yard's next measurement needs.
        effects.ForEach(effect => effect.Enabled = true);
        Console.WriteLine($"{effects.Count} effects with {frames.Average(frame => frame.Particles):0} particles: "
            + $"{frames.Average(frame => frame.Ms):0.00} ms a frame, {frames.Max(frame => frame.Ms):0.0} at most; "
            + $"{frames.Count(frame => frame.Bytes == 0)} of {Frames} frames allocate nothing, the others start stages");
    }
}
