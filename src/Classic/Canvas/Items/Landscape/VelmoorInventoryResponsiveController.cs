using Selvane;

namespace Qel;

/// <summary>
/// Fits the canvas inventory to the screen and dresses it in the landscape theme. Wide, it shows what the player wears beside the bags;
/// compact, the bags alone. It also narrows what they show. Bags and slots remain the inventory's own business.
/// </summary>
[Needs(typeof(CanvasInventory))]
public sealed partial class VelmoorInventoryResponsiveController : ListeningComponent
{
    bool userCompact, windowWasVisible;
    /// <summary>Null before the first layout.</summary>
    bool? appliedCompact;

    /// <summary>Shows the player in the wide layout.</summary>
    public VelmoorOptimizedCharacterPreview? preview;

    CanvasInventory Inventory => Get<CanvasInventory>()!;

    /// <summary>The player wants the other size. Beside other windows it stays compact.</summary>
    public void ToggleExpanded()
    {
        userCompact = !userCompact;
        RefreshLayoutImmediately();
    }

    protected override void OnCreated()
    {
        theme ??= VelmoorUITheme.Load();
        ApplyVelmoorSkin();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, QueueFilter);
        wiring.Event(EVENTS.UPDATE_LANGUAGE, RefreshInventoryDisplay);
    }

    protected override void OnLateFrame()
    {
        var isVisible = Inventory.IsOpen;
        if (isVisible)
        {
            if (!windowWasVisible) BeginAnew();
            ApplyResponsiveLayout(force: !windowWasVisible);
            ClampInsideScreen();
            if (isFilterQueued) Filter();
        }
        windowWasVisible = isVisible;
        preview?.SetVisible(isVisible && appliedCompact is false);
    }
}
