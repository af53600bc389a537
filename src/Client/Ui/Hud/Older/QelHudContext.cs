namespace Qel;

/// <summary>
/// The older HUD as its modules know it. It was drawn on a canvas once; now that canvas is only worked with, and players see its copy in a
/// document. An element and its original share a path, such as "OfficialWindow/EXP Bar/Fill". Of several children with one name, the
/// second has "#1" behind it.
/// </summary>
sealed class QelHudContext
{
    sealed class Copied(SceneObject original, Element element)
    {
        public readonly SceneObject Original = original;
        public readonly Element Element = element;
        public readonly CanvasPicture? Picture = original.Get<CanvasPicture>();
        public bool WasActive = original.Active;
        public Picture? Wore = original.Get<CanvasPicture>()?.Picture;
    }

    static readonly string[] roots = ["OfficialWindow", "MainMenu"];

    readonly OrderedDictionary<string, Copied> copies = [];

    /// <summary>The parts of the canvas that a module draws itself.</summary>
    readonly HashSet<string> claimed = [];

    public QelHudContext(Element hud, SceneObject canvas)
    {
        Hud = hud;
        foreach (var root in canvas.Children)
            if (roots.Contains(root.Name)) Copy(root, root.Name, hud);
    }

    /// <summary>Holds all the copies.</summary>
    public Element Hud { get; }

    public IEnumerable<string> Paths => copies.Keys;

    public Element E(string path) => Find(path)?.Element ?? new();
    public Label L(string path) => Find(path)?.Element as Label ?? new();

    /// <summary>The object that an element was copied from.</summary>
    public SceneObject? Original(string path) => Find(path)?.Original;

    /// <summary>Has an element do something of its own at a click.</summary>
    public Element Claim(string path, Wiring wiring, Action act)
    {
        claimed.Add(path);
        var element = E(path);
        CanvasCopy.TakePointer(element);
        Click(element, wiring, act);
        return element;
    }

    /// <summary>Every button that nobody has claimed does what its original does.</summary>
    public void RouteOthers(Wiring wiring)
    {
        foreach (var (path, copy) in copies)
            if (!claimed.Contains(path) && copy.Original.Get<CanvasButton>() is { } button) Click(copy.Element, wiring, button.Invoke);
    }

    /// <summary>Brings the copy up to date: elements that have come, gone or changed their picture on the canvas do so here as well.</summary>
    public void FollowCanvas()
    {
        for (var i = 0; i < copies.Count; i++)
        {
            var copy = copies.GetAt(i).Value;
            if (copy.Original.Active != copy.WasActive) copy.Element.Displayed = copy.WasActive = copy.Original.Active;
            if (copy.Picture is { Enabled: true, Picture: { } picture } && picture != copy.Wore)
                copy.Element.Style.BackgroundImage = copy.Wore = picture;
        }
    }

    Copied? Find(string path)
    {
        if (copies.TryGetValue(path, out var copy)) return copy;
        Log.Error($"[QEL HUD] the older HUD has no \"{path}\".");
        return null;
    }

    void Copy(SceneObject original, string path, Element parent)
    {
        if (original.Box is not { } box) return;
        var element = CanvasCopy.Of(box);
        element.ViewKey = path;
        copies[path] = new(original, element);
        parent.Add(element);

        var sameNames = new Dictionary<string, int>();
        foreach (var child in original.Children)
        {
            if (child.Box is null) continue;
            var before = sameNames.GetValueOrDefault(child.Name);
            sameNames[child.Name] = before + 1;
            Copy(child, $"{path}/{child.Name}{(before > 0 ? $"#{before}" : "")}", element);
        }
    }

    static void Click(Element element, Wiring wiring, Action act) => wiring.On<Click>(element, click =>
    {
        click.Stop();
        act();
    });
}
