/*
 * Sets the pieces directly instead of through the picker, then runs the usual Baseline, so a
 * complete choice still sends a request.
 */
namespace Qel;

// Puts the window into its states without a server.
public sealed partial class QelForgeWindow
{
    public void ProbeSet(int tabIndex, long item, long stone = 0, long aid = 0, long aid2 = 0, long[]? donors = null, int gem = NoGem)
    {
        tab = Math.Clamp(tabIndex, TabUpgrade, TabTransfer);
        // Needs tab to be set already, since tab decides which field is written.
        CurOid = item;
        stoneOid = stone;
        aidOid = aid;
        aid2Oid = aid2;
        gemTemplate = gem;
        donorOids.Clear();
        donorOids.AddRange(donors ?? []);
        picker = Picker.PickNone;
        reset = null;
        quote = null;
        CloseAsk();
        Baseline(reask: true);
        PaintSoon();
    }

    public void ProbeRitual()
    {
        BeginRite();
        // Gives FollowHeat a known length to rise and fall over.
        ritualLen = 3;
    }
}
