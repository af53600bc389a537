namespace Qel;

/// <summary>Tabs of which one is on, each with its page where there are pages. The first is on to begin with.</summary>
public sealed class TabStrip
{
    readonly Element[] tabs;
    readonly Action changed;

    /// <param name="changed">Called when another tab has come on.</param>
    public TabStrip(Wiring wiring, Action changed, params Element[] tabs)
    {
        this.tabs = tabs;
        this.changed = changed;
        foreach (var (index, tab) in tabs.Index()) wiring.Click(tab, () => Press(index));
        Mark();
    }

    public int Index { get; private set; }

    /// <summary>The class of the tab that is on: another for rails and chips.</summary>
    public string OnClass
    {
        get;
        init
        {
            tabs.FirstOrDefault()?.Classes.Remove(field);
            field = value;
            Mark();
        }
    } = "k-tab--on";

    /// <summary>One for each tab, in their order; tabs may share one.</summary>
    public IReadOnlyList<Element> Pages
    {
        get;
        init
        {
            field = value;
            Mark();
        }
    } = [];

    public void Select(int index)
    {
        if (index == Index || index < 0 || index >= tabs.Length) return;
        Index = index;
        Mark();
        Pages.ElementAtOrDefault(index)?.PlayIn("k-pane-in");
        changed();
    }

    void Press(int index)
    {
        if (index != Index) QelUIAudio.Tick();
        Select(index);
    }

    void Mark()
    {
        foreach (var (index, tab) in tabs.Index()) tab.Classes.Set(OnClass, index == Index);
        foreach (var page in Pages) page.Displayed = page == Pages.ElementAtOrDefault(Index);
    }
}
