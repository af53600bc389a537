namespace Selvane;

/// <summary>
/// A panel for game masters that tries other sizes on the downloaded creatures of the scene, a kind at a time. It opens by F10, where that key
/// casts no skill.
/// </summary>
[Qel.StandsIn(Qel.Setups.Game)]
public sealed class VATSizeTuner : Component
{
    /// <summary>One creature, as large as it is at the factor 1.</summary>
    sealed record Instance(SceneObject model, Vector3 baseScale, Mover? cc, float ccH, float ccR, Vector3 ccC)
    {
        public static Instance Of(SceneObject model, float factor)
        {
            var mover = model.Parent!.Get<Mover>();
            var (height, radius, centre) = mover is null ? default : (mover.Height, mover.Radius, mover.Centre);
            return new(model, model.LocalScale / factor, mover, height / factor, radius / factor, centre / factor);
        }

        public void Scale(float factor)
        {
            model.Live()?.LocalScale = baseScale * factor;
            // A mover is built anew at every change.
            if (cc.Live() is { } mover && mover.Height != ccH * factor)
            {
                mover.Height = ccH * factor;
                mover.Radius = ccR * factor;
                mover.Centre = ccC * factor;
            }
        }
    }

    sealed record Entry(string name, List<Instance> instances)
    {
        public float Height => instances.Find(one => one.model.Exists())?.model.GetInChildren<Renderer>()?.Bounds.Size.Y ?? 0;
    }

    const float ScanInterval = 3, Smallest = 0.2f, Largest = 5;

    static readonly (string Text, float By)[] nudges = [("−10%", 0.9f), ("−5%", 0.95f), ("+5%", 1.05f), ("+10%", 1.1f)];

    public Key toggleKey = Qel.QelDesktopMode.On ? Key.None : Key.F10;

    List<Entry> entries = [];
    string? selected;
    float k = 1;
    string message = "";
    bool isOpen;
    double nextScan;

    /// <summary>Keeps a kind's new size for good, and answers what to tell the developer.</summary>
    public static Func<string, float, string>? SaveHandler { get; set; }

    Entry? Selected => entries.Find(entry => entry.name == selected);

    protected override void OnFrame()
    {
        if (Input.WasPressed(toggleKey) && ClientAPI.IsPlayerAdmin()) (isOpen, nextScan) = (!isOpen, 0);
        if (!isOpen) return;
        if (Clock.RealTime >= nextScan) Scan();
        Selected?.instances.ForEach(one => one.Scale(k));
        Draw();
    }

    void Scan()
    {
        nextScan = Clock.RealTime + ScanInterval;
        var known = Selected?.instances;
        entries =
        [
            .. from model in Scenes.FindComponents<VATPlayer>().Select(ModelOf).OfType<SceneObject>().Distinct()
               group model by model.Name.Replace("(Clone)", "").Trim() into kind
               orderby kind.Key
               select new Entry(kind.Key, [.. kind.Select(model => Instance.Of(model, known?.Exists(one => one.model == model) is true ? k : 1))]),
        ];
    }

    /// <summary>The object that a download has put below a creature.</summary>
    static SceneObject? ModelOf(VATPlayer player)
    {
        var part = player.Object;
        while (part.Parent is { } above && above.Get<GetDownloadableModel>() is null) part = above;
        return part.Parent is null ? null : part;
    }

    void Draw()
    {
        var scale = MathF.Max(1, Screen.Height / 650f);
        using var area = Sketch.Area(new(10 * scale, 40 * scale, 380 * scale, 480 * scale));
        Sketch.Label($"MOB SIZE TOOL — {entries.Count} types in scene");
        using (Sketch.List())
        {
            foreach (var entry in entries)
                if (Sketch.Toggle($"{entry.name}  ×{entry.instances.Count}   h≈{entry.Height:F2}m", entry.name == selected) && entry.name != selected)
                {
                    selected = entry.name;
                    k = 1;
                    message = "";
                    nextScan = 0;
                }
        }
        if (Selected is { } chosen && nextScan > 0) DrawControls(chosen);
        if (message.Length > 0) Sketch.Label(message);
    }

    void DrawControls(Entry chosen)
    {
        Sketch.Label($"{chosen.name}: scale ×{k:F2}  (h≈{chosen.Height:F2}m)");
        k = Sketch.Slider(k, Smallest, Largest);
        using (Sketch.Row())
        {
            foreach (var (text, by) in nudges)
                if (Sketch.Button(text)) k *= by;
            if (Sketch.Button("reset")) k = 1;
        }
        if (Maths.AboutEqual(k, 1) || !Sketch.Button($"save ×{k:F2}")) return;
        message = SaveHandler?.Invoke(chosen.name, k) ?? "no editor hook — are you in the editor?";
        // What they measure now counts as their size from here on.
        k = 1;
        nextScan = 0;
    }
}
