using Selvane;

namespace Qel;

/// <summary>Where one finds company. Each of its pages keeps itself up to date while it is seen.</summary>
public sealed class CanvasPartyWindow : CanvasWindowBase, IPartyDoor
{
    public CanvasToggle nearbyTab = null!;

    public void OpenNearby()
    {
        Show();
        nearbyTab.IsOn = true;
    }

    protected override void Listen(Wiring wiring) { }
}
