/*
 * Measures two things after one start of the yard: the sanctum's stage with a sitting figure, and
 * a window with a tree of made-up skills. Both go through Time, which opens and closes them nine
 * times and prints the first and the middle result. The stage is then opened once more to measure
 * its running frames.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>A skill tree of 60 skills has to open within 50 ms, the sanctum's stage within 60, and that keeps 30 frames a second.</summary>
static class SkillTreeBench
{
    const int SkillCount = 60, InATab = 20, InARow = 5, Openings = 9;

    [Measures("skill tree")]
    public static void Run()
    {
        Yard.StartWithItems(kinds: 0);
        MeasureStage();
        MeasureTree();
        Engine.Stop();
    }

    static void MeasureStage()
    {
        var body = Looks.MakePreview("Characters/Deva/Woman/Guard", new SceneObject("Sitter")).Object;
        // The rig takes its sitter from this static source, so it is set before the first opening.
        QelSanctumStageRig.ProbeSource = () => body;
        var rig = new SceneObject("Sanctum").Add<QelSanctumStageRig>(rig => rig.devaSit = Resources.Load<Clip>("Clips/Sit"));
        Time("opening the stage", rig.Open, rig.Close);
        // Time ends with a closing, so the stage must be opened again here.
        rig.Open();
        Pace.Rest();
        Pace.Measure("with the stage live");
        rig.Close();
    }

    static void MeasureTree()
    {
        var ids = Enumerable.Range(1, SkillCount).ToArray();
        var skills = new SceneObject("Skills").Add<Skills>();
        foreach (var id in ids) skills.SkillsList[id] = new() { id = id, skillname = $"Skill {id}" };
        skills.skilldataloaded = true;
        // Sixty ids give three tabs of twenty. Select passes the place within the chunk, so each
        // tab counts from 0 again.
        var tabs = ids.Chunk(InATab).Select(chunk => new SkillTreeTab { tabName = "Discipline", nodes = [.. chunk.Select(Node)] });
        var window = new SceneObject("Skill tree").Add<QelDisciplineWindow>(window => window.trees = [new() { tabs = [.. tabs] }]);
        Time($"opening a tree of {SkillCount} skills", QelDisciplineWindow.Open, QelDisciplineWindow.Close);
        if (window.Root.FindAll<Button>("dc-nd").Count() != SkillCount) throw new InvalidOperationException("Skills are missing.");

        // Id 28 is at place 7 of the second tab: column 2 gives x = 300, row 1 gives y = -1, and
        // it requires skill 23 straight above. The first five of a tab require nothing, so no
        // requirement crosses into another tab.
        static SkillTreeNodeData Node(int id, int place) =>
            new() { skillId = id, position = new(place % InARow * 150, -(place / InARow)), prereqSkillIds = place < InARow ? [] : [id - InARow] };
    }

    static void Time(string what, Action open, Action close)
    {
        List<double> times = [];
        for (var i = 0; i < Openings; i++)
        {
            var started = Stopwatch.GetTimestamp();
            open();
            // Only the call that opens is timed. The frames after it pass in the rest.
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            Pace.Rest();
            close();
            Pace.Rest();
        }
        Console.WriteLine($"{what}: {times[0]:0.0} ms the first time, {times.Order().ElementAt(Openings / 2):0.0} ms in the middle");
    }
}
