/*
 * Loads and unloads ammunition and tells the player how it went. AmmoVerb sends the request, and
 * WatchLoading then keeps the item in ammoWatch and starts a timer. NoteLoaded and an unload clear
 * that field, which silences the timer.
 */
namespace Qel;

// Loading arrows. A server that will not load them says nothing, so the window waits and then says it.
public sealed partial class QelInventoryWindow
{
    const float AmmoPatienceSeconds = 4;

    /// <summary>What is being loaded.</summary>
    InvItem? ammoWatch;

    void AmmoVerb(InvItem item, bool load)
    {
        if (load && source.AmmoRefusal(item) is { } refusal)
        {
            Refuse(refusal);
            return;
        }
        // An unload names what is loaded now, whichever item the button was on.
        var result = source.SetAmmoLoaded(load ? item.templateId : source.LoadedAmmoTemplate, load);
        // Nothing would change, so this gets a plain note before Report could sound it as an
        // error.
        if (result == InvResult.InvalidTarget)
        {
            Note(load ? "Already loaded." : "Nothing is loaded.");
            return;
        }
        Report(result, load ? "LOAD" : "UNLOAD", item);
        if (result != InvResult.Sent) return;
        if (load)
        {
            WatchLoading(item);
            return;
        }
        ammoWatch = null;
        Note("Unloaded. The arrows stay in your bag.", 2.5f);
    }

    void WatchLoading(InvItem ammo)
    {
        if (source.LoadedAmmoTemplate == ammo.templateId)
        {
            NoteLoaded(ammo);
            return;
        }
        ammoWatch = ammo;
        Note($"Loading {ammo.name}...");
        After(AmmoPatienceSeconds, () =>
        {
            // The load was confirmed, undone or replaced by another in the meantime.
            if (ammoWatch != ammo) return;
            ammoWatch = null;
            Refuse("Not loaded. The weapon in your hand must take this ammunition.");
        });
    }

    void NoteLoaded(InvItem ammo)
    {
        ammoWatch = null;
        Note($"{ammo.name} loaded. Your bow draws from these.", 3.5f);
    }
}
