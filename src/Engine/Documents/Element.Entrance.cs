namespace Diya;

public partial class Element
{
    Dictionary<string, ScheduledJob>? entrances;
    (string Name, ScheduledJob Job)? exit;

    /// <summary>
    /// Lets the element come in by two classes of a style sheet: the first says from where, the second, "--on" behind it, lets it go to its
    /// place a moment later. Both are taken away at the end. Played again meanwhile, it starts over.
    /// </summary>
    public void PlayIn(string name, float onMs = 16, float clearMs = 600)
    {
        var on = name + "--on";
        EndExit();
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

    /// <summary>
    /// Lets the element go by a class that says where to. When the time is over the class is taken away and <paramref name="gone"/> is called,
    /// which hides or removes it. An entrance that is played meanwhile calls both off.
    /// </summary>
    public void PlayOut(string name, Action gone, float ms = 140)
    {
        EndEntrances();
        EndExit();
        if (Panel is null)
        {
            gone();
            return;
        }
        Classes.Add(name);
        exit = (name, Schedule.Once(() =>
        {
            EndExit();
            gone();
        }, ms));
    }

    /// <summary>Calls off an exit that is under way.</summary>
    public void EndExit()
    {
        if (exit is not var (name, job)) return;
        exit = null;
        job.Pause();
        Classes.Remove(name);
    }

    void EndEntrances()
    {
        foreach (var (name, job) in entrances ?? [])
        {
            job.Pause();
            Classes.Remove(name + "--on");
            Classes.Remove(name);
        }
        entrances = null;
    }
}
