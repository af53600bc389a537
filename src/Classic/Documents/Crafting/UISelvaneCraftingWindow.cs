namespace Selvane;

/// <summary>For making things. A station opens all such windows; when one is closed, so are the others, and the work at the station ends.</summary>
public abstract class UISelvaneCraftingWindow : UISelvaneWindowBase
{
    protected UISelvaneCraftingWindow(string layout) : base(layout) => showOnCenter = false;

    public override void Show()
    {
        base.Show();
        UpdateData();
    }

    public override void Hide()
    {
        var wasOpen = IsVisible;
        base.Hide();
        if (!wasOpen) return;
        Closed();
        foreach (var window in Scenes.FindComponents<UISelvaneCraftingWindow>())
            if (window.IsVisible) window.Hide();
        if (Crafting.Instance is { } crafting) (crafting.StationType, crafting.Station) = ("", null);
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is null) return false;
        Wiring.Event(EVENTS.CRAFTING_START, () =>
        {
            if (!IsVisible)
            {
                Show();
                return;
            }
            ComeToFront();
            UpdateData();
        });
        Wiring.Event(EVENTS.CLOSE_CRAFTING_STATION, Hide);
        return true;
    }

    protected abstract void Closed();
}
