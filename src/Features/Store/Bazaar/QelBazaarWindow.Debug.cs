using static Qel.KitElements;

namespace Qel;

// Short ways to a state of the open store, for trying it out. The game calls none of them.
public sealed partial class QelBazaarWindow
{
    const int PackWithGear = 3;

    public void DebugHome(int page) => GoTo(page);

    public void DebugShelf(string name) =>
        GoTo(Capitals(name).Trim() is var shelf && shelf == "MY PURCHASES" ? SOrders : Math.Max(SFeat, Array.IndexOf(Shelves, shelf)));

    public void DebugBuy(int place) => AskBuy(shown.ElementAtOrDefault(place));

    public void DebugLook(int sku) => OpenLook(wares.Find(ware => ware.src.sku == sku));

    public void DebugStarter(int level, bool picker)
    {
        QelStarterPacks.Mock(level, active1: true, held3: 1);
        ClosePicker();
        GoTo(SStarter);
        if (picker) OpenPicker(PackWithGear);
    }
}
