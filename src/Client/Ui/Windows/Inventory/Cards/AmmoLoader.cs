namespace Qel;

/// <summary>Loads arrows. A server that will not load them says nothing, so the window waits and then says it.</summary>
sealed class AmmoLoader(ILiveInventorySource source, InventoryDesk desk)
{
    const float AmmoPatienceSeconds = 4;

    /// <summary>The arrows that are being loaded.</summary>
    InvItem? ammoWatch;

    public void AmmoVerb(InvItem item, bool load)
    {
        if (load && source.AmmoRefusal(item) is { } refusal)
        {
            desk.Refuse(refusal);
            return;
        }
        var result = source.SetAmmoLoaded(load ? item.templateId : source.LoadedAmmoTemplate, load);
        if (result == InvResult.InvalidTarget)
        {
            desk.Note(load ? "Already loaded." : "Nothing is loaded.");
            return;
        }
        desk.Report(result, load ? "LOAD" : "UNLOAD", item);
        if (result != InvResult.Sent) return;
        if (load)
        {
            WatchLoading(item);
            return;
        }
        ammoWatch = null;
        desk.Note("Unloaded. The arrows stay in your bag.", 2.5f);
    }

    /// <summary>The bags have changed, and it may be loaded by now.</summary>
    public void Follow()
    {
        if (ammoWatch is { } ammo && source.LoadedAmmoTemplate == ammo.templateId) NoteLoaded(ammo);
    }

    void WatchLoading(InvItem ammo)
    {
        if (source.LoadedAmmoTemplate == ammo.templateId)
        {
            NoteLoaded(ammo);
            return;
        }
        ammoWatch = ammo;
        desk.Note($"Loading {ammo.name}...");
        desk.After(AmmoPatienceSeconds, () =>
        {
            if (ammoWatch != ammo) return;
            ammoWatch = null;
            desk.Refuse("Not loaded. The weapon in your hand must take this ammunition.");
        });
    }

    void NoteLoaded(InvItem ammo)
    {
        ammoWatch = null;
        desk.Note($"{ammo.name} loaded. Your bow draws from these.", 3.5f);
    }
}
