using Selvane;

namespace Qel;

/// <summary>The character's page: the sockets around the arch, who stands in it, and with which weapons.</summary>
sealed class HeroPage
{
    readonly NamedParts parts;
    readonly ILiveInventorySource source;
    readonly InventoryFace face;
    readonly PaperDoll doll;
    readonly HeroPlate hero;
    int wsetShown = int.MinValue;

    public HeroPage(Element root, ILiveInventorySource source, InventoryFace face)
    {
        parts = new(root);
        this.source = source;
        this.face = face;
        doll = new(parts["iv_col_l"], parts["iv_col_r"]);
        hero = new(root);
    }

    public IReadOnlyList<EquipSocket> Sockets => doll.Sockets;

    /// <summary>-1 for a character with one set or none.</summary>
    static int WeaponSetIndex => Inventory.Instance is { sets.Count: > 1 } inventory ? inventory.sets.IndexOf(inventory.setSelected) : -1;

    public void PlayEntrance() => doll.PlayEntrance();

    /// <summary>The numbers come by messages of their own, which may be later than the equipment that changed them.</summary>
    public static void FollowHeroStats(Wiring wiring, Action repaint)
    {
        if (QelSafeClient.Player is not { } player) return;
        PropertyChangeEventHandler changed = (_, _) => repaint();
        foreach (var property in HeroPlate.Properties)
        {
            player.RegisterPropertyChangeHandler(property, changed);
            wiring.AtEnd(() => player.RemovePropertyChangeHandler(property, changed));
        }
    }

    /// <summary>No event tells of another set of weapons.</summary>
    public void WatchWeapons()
    {
        if (WeaponSetIndex != wsetShown) PaintWeaponSetLine();
    }

    public void Paint()
    {
        hero.PaintHero(QelSafeClient.Player);
        PaintWeaponSetLine();
        parts["iv_allstats"].Enabled = Door<IChakraDoor>.Window is not null;
        parts.Set("iv_vend_t", QelVendState.HasRunning ? "My stall" : "Vend");
        doll.Show(face.OpenGroup, source);
        // A selected socket stays selected with whatever is put into it.
        if (face.Selected.equipSlot is { } slot) face.Selected = source.Worn(slot) is { IsEmpty: false } worn ? worn : InvSlotRef.None;
        foreach (var socket in doll.Sockets) socket.IsSelected = socket.Ref == face.Selected;
    }

    void PaintWeaponSetLine()
    {
        wsetShown = WeaponSetIndex;
        parts.Show("iv_wset", wsetShown >= 0);
        parts.Set("iv_wset", QelWeaponSwitch.Label(wsetShown));
    }
}
