/// <summary>Marks a station of the tour: <c>[Station(10)] static async Task Yard_by_night(Tour tour)</c>. Stations are visited by number, then by name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StationAttribute(int number = 100) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>A walk through the running game, as a station sees it: let time pass, do what a player does, save pictures.</summary>
public sealed class Tour(string folder) : Tests.Visitor
{
    /// <summary>Every picture is taken in the smallest window we support and on a wide screen, unless the tour is asked for others.</summary>
    (string Suffix, int Width, int Height)[] sizes = [("", 1280, 720), ("-wide", 2400, 1080)];

    /// <summary>Takes the pictures in other sizes, such as "1920x1080".</summary>
    public void TakeSizes(IEnumerable<string> wanted)
    {
        if (wanted.Select(size => size.Split('x').Select(int.Parse).ToArray()).ToArray() is { Length: > 0 } given)
            sizes = [.. given.Select(size => ($"-{size[0]}x{size[1]}", size[0], size[1]))];
    }

    public int Saved { get; private set; }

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

    /// <summary>Clicks a point given from the top left in shares of the screen.</summary>
    public async Task Click(float x, float y)
    {
        var at = new Vector2(x * Screen.Width, (1 - y) * Screen.Height);
        foreach (var what in new[] { InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp }) await Point(what, at);
    }
}
