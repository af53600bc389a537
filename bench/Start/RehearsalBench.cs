namespace Bench;

/// <summary>
/// Measures nothing: it opens every window and plays a fight in the fields, and adds what was drawn for the first time to what the game rehearses.
/// Run it where the repository lies. Lines for shaders that have changed do no harm; without the file it begins anew.
/// </summary>
static class RehearsalBench
{
    const string List = "content/rehearsal.txt";

    [Measures("rehearsal", IsPart = true)]
    public static void Run() => RealTime.Visit(Learn);

    static void Learn()
    {
        OpeningsBench.OpenAll([]);
        FightBench.Fight();
        var known = File.Exists(List) ? File.ReadAllLines(List) : [];
        File.WriteAllText(List, string.Join('\n', ShaderRehearsal.Drawn.Concat(known).DistinctBy(static line => line[..line.LastIndexOf('|')])));
    }
}
