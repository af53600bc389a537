/*
 * Measures frame time and allocation for twenty casters, first standing and then casting, and the
 * longest frame while a skill is cast for the first time. Time is the one probe: it runs an action
 * and one engine frame, and Measure and MeasureFirstCasts build their figures from it. The order
 * in Run matters, because the first casts must be taken before the twenty work through the same
 * list of skills.
 */
using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>Twenty characters who cast one skill after another, without a screen: what is timed is the game's own code.</summary>
static class CastingBench
{
    const int Casters = 20, Frames = 600;

    [Measures("casting")]
    public static void Run()
    {
        Log.Output = null;
        var data = Directory.CreateTempSubdirectory("qel-bench-").FullName;
        Engine.Start(Yard.Options with { Screen = ScreenKind.None, FirstScene = SkillViewerScene.Name, DataFolder = data });
        Settle();
        var first = Scenes.FindComponent<SkillViewer>()!;
        OndaraSkillCaster[] casters = [.. Enumerable.Range(0, Casters).Select(i => Another(first, i))];
        var skills = first.Caster.database!.skills;
        // Only now, since the others were placed around it and the list of skills was read from
        // its caster.
        first.Enabled = false;
        Measure("twenty who stand", () => { });
        MeasureFirstCasts(first.Caster, skills);

        // Shared by the twenty and kept through the warm-up, so whoever is free takes the next
        // skill in the list and it starts over after the last. It moves on even when TryCast
        // refuses.
        var next = 0;
        Measure("twenty who cast", () =>
        {
            foreach (var caster in casters)
                if (!caster.IsCasting) caster.TryCast(skills[next++ % skills.Count], level: 1, out _);
        });
        Engine.Stop();
    }

    static void Settle()
    {
        for (var i = 0; i < 10; i++) Engine.Frame();
    }

    static OndaraSkillCaster Another(SkillViewer first, int i)
    {
        // Four to a row: number 5 stands one to the side and one further along.
        var place = new SceneObject("Caster") { Position = first.Object.Position + new Vector3(i % 4, 0, i / 4) };
        var viewer = place.Add<SkillViewer>();
        // The viewer gets ten frames to set itself up before it is switched off and its caster
        // changed.
        Settle();
        // Its lists are not wanted twenty times.
        viewer.Enabled = false;
        viewer.Caster.useDummy = false;
        viewer.Caster.statusFromServer = true;
        return viewer.Caster;
    }

    /// <summary>After the warm-up that the game goes through behind its loading screen.</summary>
    static void MeasureFirstCasts(OndaraSkillCaster caster, List<OndaraSkillDef> skills)
    {
        caster.Add<Selvane.QelOndaraFxPrewarm>();
        // Waits 600 frames at most, then measures whether or not the warm-up is done.
        for (var i = 0; i < Frames && !Selvane.QelOndaraFxPrewarm.IsDone; i++) Engine.Frame();
        caster.useDummy = false;
        caster.statusFromServer = true;
        // One entry per skill, in list order: the longest frame from the cast until the caster is
        // free again. The first skill is told apart below, so that whatever only the very first
        // cast costs does not hide in the maximum of the others.
        var worst = skills.ConvertAll(skill =>
        {
            var longest = Time(() => caster.TryCast(skill, level: 1, out _)).Ms;
            while (caster.IsCasting) longest = Math.Max(longest, Time(() => { }).Ms);
            return longest;
        });
        Console.WriteLine($"the longest frame of a first cast: {worst[0]:0.0} ms for the first skill, {worst.Skip(1).Max():0.0} ms for any other, "
            + $"{worst.Order().ElementAt(worst.Count / 2):0.0} ms in the middle");
    }

    static void Measure(string what, Action before)
    {
        for (var i = 0; i < Frames; i++) Time(before);
        // The list is needed: the frames are read twice below, for the median and for the mean,
        // and a lazy sequence would play them again.
        var frames = Enumerable.Range(0, Frames).Select(_ => Time(before)).ToList();
        Console.WriteLine($"{what}: {frames.Select(frame => frame.Ms).Order().ElementAt(Frames / 2):0.00} ms a frame, "
            + $"{frames.Average(frame => frame.Bytes) / 1024:0.0} KB");
    }

    static (double Ms, long Bytes) Time(Action before)
    {
        var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        before();
        Engine.Frame();
        // Counts what this thread allocated, and no other.
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated);
    }
}
