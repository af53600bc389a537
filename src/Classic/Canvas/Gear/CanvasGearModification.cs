using Qel;

namespace Selvane;

/// <summary>The smith's bench, with a page for each kind of work. While it is open, using an item of the bags lays it there.</summary>
public sealed class CanvasGearModification : CanvasWindowBase, IForgeDoor
{
    public List<CanvasGearPage> pages = [];
    public CanvasToggle socketingTab = null!;

    CanvasGearPage? Page => pages.Find(static page => page.IsActive);

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Upgrade, PlaceSocketingItem);

    public void PlaceSocketingItem(CanvasSelvaneActivatable icon)
    {
        // It may lie behind another window, where nobody would see what happens.
        SelvaneUIUtility.BringToFront(Object);
        if (Page?.Place(icon) is false) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Wrong Item"));
    }

    /// <summary>Another page begins with an empty bench.</summary>
    public void ClearAll()
    {
        foreach (var page in pages) page.Clear();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GEAR_MODIFICATION_OPEN, () =>
        {
            Mailing.Instance!.RequestMailList();
            Show();
        });
        // Also for a page that is out of sight: the server goes on.
        foreach (var page in pages) wiring.Reply(page.Channel, page.Take);
    }

    protected override void Shown()
    {
        // A talk makes room. It has not ended, so a merchant stays open.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        socketingTab.IsOn = true;
        ClearAll();
        // What is to be bettered lies there.
        OpenBags();
    }

    protected override void Hidden() => ClearAll();
}
