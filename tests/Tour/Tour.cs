using Qel;
using Selvane;

/// <summary>A walk through the running game, as a station sees it: let time pass, do what a player does, save pictures.</summary>
public sealed class Tour : Game
{
    const float Passing = 0.6f;

    readonly Route route;
    readonly Station station;
    readonly Report report = new([], []);
    readonly List<(Flaw Flaw, string Within)> meant = [];
    readonly HashSet<string> found = [];
    TaskCompletionSource<List<Finding>>? looking;
    Visit? visit;

    Tour(Route route, Station station)
    {
        this.route = route;
        this.station = station;
    }

    /// <summary>Brings a fresh character into the world, and waits until everybody around has a body.</summary>
    public async Task<Visit> EnterWorld(Arrival? arrival = null)
    {
        if (arrival?.Ui is { } ui && ui != station.Mark.Ui) throw new ArgumentException($"Say it in the mark: [Station(Ui = \"{ui}\")].");
        visit = await Visit.Begin(this, arrival);
        await visit.Answered();
        await Until(() => visit.World.GetMobNodes().TrueForAll(mob => mob.CreatedGo));
        return visit;
    }

    /// <summary>Says that a flaw is meant, from now on, at the element with this name or class and at all that is in it.</summary>
    public void Meant(Flaw flaw, string within) => meant.Add((flaw, within));

    /// <summary>Saves the screen under a name, once in each size, and examines what it shows.</summary>
    public async Task Save(string name)
    {
        foreach (var size in route.Sizes)
        {
            Resize(size);
            await Frames(2);
            // The first frame shows what is in view, which only then is posed for the second. Names keep off a canvas that was drawn before.
            Screen.IsWatched = true;
            await Frames(station.Mark.Ui == "canvas" ? 3 : 2);
            Keep(name + size.Suffix, Screen.Capture(), isOnSheet: size == route.Sizes[0]);
            await Examine(name + size.Suffix);
            Screen.IsWatched = station.Mark.IsDrawn;
        }
        Resize(route.Sizes[0]);
        await Frames(2);
    }

    /// <summary>Saves the screen as it is seen from elsewhere.</summary>
    public async Task SaveFrom(string name, Vector3 from, Vector3 at)
    {
        var view = HeldView.Hold(from, at);
        await Seconds(0.6);
        await Save(name);
        view.DestroyNow();
    }

    /// <summary>Saves any picture, such as the view of a stage.</summary>
    public void Save(string name, Texture picture) => Write(name, picture, isOnSheet: true);

    /// <summary>Clicks a point given from the top left in shares of the screen.</summary>
    public async Task Click(float x, float y)
    {
        var at = new Vector2(x * Screen.Width, (1 - y) * Screen.Height);
        await Point(InputKind.PointerMove, at);
        await Look(at);
        await Point(InputKind.PointerDown, at);
        await Point(InputKind.PointerUp, at);
    }

    internal static Report Take(Route route, Station station)
    {
        var tour = new Tour(route, station);
        try
        {
            tour.Run(tour.Walk, Visit.AtTheLogin(station.Mark.Ui, station.Mark.With, station.Mark.Touch) with
            {
                Screen = ScreenKind.OffScreen,
                FirstScene = station.Mark.Scene,
                Width = route.Sizes[0].Width,
                Height = route.Sizes[0].Height,
                DrawsInFull = route.Level is not null,
            });
        }
        catch (Exception exception)
        {
            tour.report.Faults.Add($"The station was not reached: {exception}");
        }
        tour.report.Faults.AddRange(tour.Faults.Select(fault => $"The game logged: {fault}"));
        return tour.report;
    }

    async Task Walk()
    {
        Screen.IsWatched = station.Mark.IsDrawn;
        Engine.Each(FrameStep.EndOfFrame, TellWhatIsSeen);
        if (route.Level is { } level) await Choose(level);
        if (route.Language > 0)
        {
            // A new device is given its defaults first, English among them.
            await Frames(2);
            QelLocalize.SetLanguage(route.Language);
        }
        await station.Method.CreateDelegate<Func<Tour, Task>>()(this);
        if (visit is not null) await visit.End();
    }

    async Task Choose(int level)
    {
        await Frames(2);
        if (SelvaneSettings.Instance is { } settings)
        {
            settings.GetVideoSettings().quality = level;
            settings.applySettings();
        }
        // Places that nobody has logged in to have no settings.
        else Resources.Load<GeneralSettings>("Settings/GeneralSettings")!._defaultQualitySettings[level].Apply();
    }

    static void Resize(Size size)
    {
        if ((Screen.Width, Screen.Height) != (size.Width, size.Height)) Screen.Resize(size.Width, size.Height);
    }

    async Task Examine(string picture)
    {
        var findings = (await Look()).FindAll(IsNew);
        // What is only passing through another thing is gone a moment later.
        if (findings.Exists(static finding => finding.Flaw == Flaw.Collision))
        {
            await Seconds(Passing);
            var now = await Look();
            findings.RemoveAll(finding => finding.Flaw == Flaw.Collision && !now.Exists(one => one.IsStill(finding)));
        }
        foreach (var finding in findings)
            if (found.Add(finding.ToString())) report.Faults.Add($"{picture}.png: {finding}");
    }

    /// <summary>At the end of a frame, as the picture does: in its middle bodies have turned, and the names over them have not.</summary>
    Task<List<Finding>> Look()
    {
        looking = new(TaskCreationOptions.RunContinuationsAsynchronously);
        return looking.Task;
    }

    void TellWhatIsSeen()
    {
        if (looking is not { } asked) return;
        looking = null;
        try
        {
            asked.SetResult(Examiner.Examine());
        }
        catch (Exception exception)
        {
            asked.SetException(exception);
        }
    }

    /// <summary>It is named once, with the first picture that shows it.</summary>
    bool IsNew(Finding finding) => !found.Contains(finding.ToString())
        && !meant.Exists(entry => entry.Flaw == finding.Flaw && finding.IsWithin(entry.Within));

    void Keep(string name, Texture capture, bool isOnSheet)
    {
        Write(name, capture, isOnSheet);
        capture.Destroy();
    }

    void Write(string name, Texture picture, bool isOnSheet)
    {
        var path = route.PathOf(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, picture.ToPng(quickly: true));
        report.Pictures.Add(new(name, isOnSheet));
    }
}
