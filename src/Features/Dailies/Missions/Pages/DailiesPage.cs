namespace Qel;

/// <summary>One of the four pages, with the bar below it and its line on the rail.</summary>
/// <param name="tag">Names its elements, such as "dl_page_chest".</param>
abstract class DailiesPage(Element root, string tag, DailiesDesk desk)
{
    readonly Element content = root.Need($"dl_page_{tag}"), bar = root.Need($"dl_bar_{tag}");

    public string Tag => tag;
    protected DailiesDesk Desk => desk;
    protected IDailiesSource Source => desk.Source;
    /// <summary>The parts of the page and of its bar.</summary>
    protected NamedParts Parts { get; } = new(root.Need($"dl_page_{tag}").Parent!);

    public abstract string Subtitle { get; }
    /// <summary>The painting behind the window.</summary>
    public abstract string Ground { get; }

    /// <summary>Whether the server has opened it.</summary>
    public abstract bool IsOn(DailiesSnapshot snapshot);

    /// <summary>How many rewards wait there, and how the player stands with it.</summary>
    public abstract (int Waiting, string Line) Standing(DailiesSnapshot snapshot);

    /// <summary>The player turns to the page.</summary>
    public virtual void Enter() { }

    /// <summary>Ends all that moves on the page.</summary>
    public virtual void Leave() { }

    /// <summary>Each second.</summary>
    public virtual void PaintClock() { }

    protected abstract void Paint(DailiesSnapshot snapshot);

    public void Mark(bool isChosen, bool entering)
    {
        content.Classes.Set("page--on", isChosen);
        bar.Classes.Set("bar--on", isChosen);
        if (isChosen && entering && !CalmMotion.IsOn) content.PlayIn("k-pane-in", clearMs: 380);
    }

    /// <summary>Stays dark while the server has not opened it.</summary>
    public void Paint()
    {
        var isOn = desk.Snap is { } shown && IsOn(shown);
        content.Classes.Set("page--dark", !isOn);
        bar.Classes.Set("bar--dark", !isOn);
        content.IsInert = bar.IsInert = !isOn || desk.Locked;
        if (isOn) Paint(desk.Snap!);
    }

    /// <summary>A button of the bar, whose caption and sheen are named after it.</summary>
    protected void Offer(string name, string caption, bool enabled, string plate = "kb--primary")
    {
        var button = Parts[name];
        button.Enabled = enabled;
        button.Classes.Set(plate, enabled);
        button.Classes.Set("kb--disabled", !enabled);
        Parts.Set($"{name}_t", caption);
        if (button.Find($"{name}_sheen") is { } sheen) Glimmer.Live(sheen, enabled);
    }

    /// <summary>Fills a row of chips in their order.</summary>
    protected void Stats(string host, params ReadOnlySpan<(string Value, bool Hot)> stats)
    {
        var chips = Parts[host].Children;
        for (var i = 0; i < stats.Length && i < chips.Count; i++)
        {
            chips[i].Need<Label>("value").Text = stats[i].Value;
            chips[i].Classes.Set("stat--hot", stats[i].Hot);
        }
    }

    protected static Picture? Kit(string id) => QelDailiesArt.Load(id);
}
