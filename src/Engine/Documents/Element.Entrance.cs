namespace Diya;

public partial class Element
{
    Dictionary<string, ScheduledJob>? entrances;

    /// <summary>
    /// Lets the element come in by two classes of a style sheet: the first says from where, the second, "--on" behind it, lets it go to its place a moment later.
    /// Both are taken away at the end. Played again meanwhile, it starts over.
    /// </summary>
    public void PlayIn(string name, float onMs = 16, float clearMs = 600)
    {
        var on = name + "--on";
        if (entrances?.Remove(name, out var running) ?? false) running.Pause();
        Classes.Remove(on);
        Classes.Add(name);
        (entrances ??= [])[name] = Schedule.Once(() =>
        {
            Classes.Add(on);
            entrances[name] = Schedule.Once(() =>
            {
                Classes.Remove(on);
                Classes.Remove(name);
                entrances.Remove(name);
            }, clearMs - onMs);
        }, onMs);
    }
}
