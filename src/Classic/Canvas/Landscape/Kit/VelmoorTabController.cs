namespace Qel;

/// <summary>Buttons that turn the pages of a screen. The one whose page is open cannot be pressed.</summary>
public sealed class VelmoorTabController : CanvasPart
{
    readonly Wiring wiring = new();

    public List<CanvasButton> tabButtons = [];
    public List<SceneObject> pages = [];
    /// <summary>The marks of the tabs, each shown while its own is chosen.</summary>
    public List<CanvasGraphic> selectedStates = [];
    public int selectedIndex;

    public event Action<int>? onTabChanged;

    public void Select(int index)
    {
        if (Show(index)) Guarded.Raise(onTabChanged, selectedIndex);
    }

    protected override void OnCreated()
    {
        foreach (var (place, button) in tabButtons.Index())
        {
            void Choose() => Select(place);
            button.Clicked += Choose;
            wiring.AtEnd(() => button.Clicked -= Choose);
        }
    }

    protected override void OnEnabled() => Show(selectedIndex);
    protected override void OnDestroyed() => wiring.Dispose();

    bool Show(int index)
    {
        var count = Math.Max(tabButtons.Count, pages.Count);
        if (count == 0) return false;
        selectedIndex = Math.Clamp(index, 0, count - 1);
        foreach (var (place, page) in pages.Index()) page.Live()?.Active = place == selectedIndex;
        foreach (var (place, mark) in selectedStates.Index()) mark.Live()?.Enabled = place == selectedIndex;
        foreach (var (place, button) in tabButtons.Index()) button.Live()?.Interactable = place != selectedIndex;
        return true;
    }
}
