namespace Qel;

// Puts the window into its states without a server.
public sealed partial class QelForgeWindow
{
    public void ProbeSet(int tabIndex, long item, long stone = 0, long aid = 0, long aid2 = 0, long[]? donors = null, int gem = NoGem)
    {
        tab = Math.Clamp(tabIndex, TabUpgrade, TabTransfer);
        (CurOid, stoneOid, aidOid, aid2Oid, gemTemplate) = (item, stone, aid, aid2, gem);
        donorOids.Clear();
        donorOids.AddRange(donors ?? []);
        (picker, reset, quote) = (Picker.PickNone, null, null);
        CloseAsk();
        Baseline(reask: true);
        PaintSoon();
    }

    public void ProbeRitual()
    {
        BeginRite();
        ritualLen = 3;
    }
}
