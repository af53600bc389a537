/// <summary>Marks a station of the tour: <c>[Station(10)] static async Task Yard_by_night(Tour tour)</c>. Stations are visited by number, then by name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StationAttribute(int number = 100) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>A walk through the running game, as a station sees it: let time pass, do what a player does, save pictures.</summary>
public sealed class Tour(string folder)
{
    /// <summary>Every picture is taken in the smallest window we support and on a wide screen.</summary>
    static readonly (string Suffix, int Width, int Height)[] sizes = [("", 1280, 720), ("-wide", 2400, 1080)];

    public int Saved { get; private set; }

    public async Task Frames(int count = 1)
    {
        for (var i = 0; i < count; i++) await Task.Yield();
    }

    public async Task Seconds(double seconds)
    {
        var end = Clock.UnscaledTime + seconds;
        while (Clock.UnscaledTime < end) await Task.Yield();
    }

    /// <summary>Waits until something holds. A station whose condition does not come true in time cannot be reached, and the tour fails.</summary>
    public async Task Until(Func<bool> condition, double seconds = 30, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var end = Clock.UnscaledTime + seconds;
        while (!condition())
        {
            if (Clock.UnscaledTime > end) throw new TimeoutException($"Not within {seconds} s: {what}");
            await Task.Yield();
        }
    }

    /// <summary>Saves the screen under a name, once in each size.</summary>
    public async Task Save(string name)
    {
        foreach (var (suffix, width, height) in sizes)
        {
            Screen.Resize(width, height);
            await Frames(4);
            Save(name + suffix, Screen.Capture());
        }
        Screen.Resize(sizes[0].Width, sizes[0].Height);
        await Frames(2);
    }

    /// <summary>Saves any picture, such as the view of a stage.</summary>
    public void Save(string name, Texture picture)
    {
        var path = Path.Combine(folder, name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, picture.ToPng());
        Saved++;
    }

    // What a player does

    /// <summary>Moves the pointer to a point given from the top left in shares of the screen, and presses there.</summary>
    public async Task Click(float x, float y)
    {
        var at = new Vector2(x * Screen.Width, (1 - y) * Screen.Height);
        Input.Feed(new(InputKind.PointerMove) { Position = at });
        await Frames();
        Input.Feed(new(InputKind.PointerDown) { Position = at, Clicks = 1 });
        await Frames(2);
        Input.Feed(new(InputKind.PointerUp) { Position = at, Clicks = 1 });
        await Frames(2);
    }

    /// <summary>Clicks the middle of a document element.</summary>
    public Task Click(Element element)
    {
        var panel = element.Panel ?? throw new InvalidOperationException($"{element} is on no panel.");
        var centre = panel.ToScreen(element.PanelArea.Centre);
        return Click(centre.X / Screen.Width, 1 - centre.Y / Screen.Height);
    }

    public async Task Hold(Key key, double seconds)
    {
        Input.Feed(new(InputKind.KeyDown) { Key = key });
        await Seconds(seconds);
        Input.Feed(new(InputKind.KeyUp) { Key = key });
        await Frames();
    }
}
