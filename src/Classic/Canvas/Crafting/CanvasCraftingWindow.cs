namespace Selvane;

/// <summary>For making things. A station opens all such windows; when one is closed, so are the others, and the work at the station ends.</summary>
public abstract class CanvasCraftingWindow : CanvasWindowBase
{
    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CRAFTING_START, () =>
        {
            if (!IsOpen)
            {
                Show();
                return;
            }
            SelvaneUIUtility.BringToFront(Object);
            ShowStation();
        });
        wiring.Event(EVENTS.CLOSE_CRAFTING_STATION, Hide);
    }

    protected override void Shown() => ShowStation();

    protected override void Hidden()
    {
        foreach (var window in Scenes.FindComponents<CanvasCraftingWindow>())
            if (window.IsOpen) window.Hide();
        if (Crafting.Instance is { } crafting) (crafting.StationType, crafting.Station) = ("", null);
    }

    /// <summary>Another station may be used while the window is open.</summary>
    protected abstract void ShowStation();
}
