using Selvane;

namespace Qel;

// The character's page: the sockets around the arch, who stands in it, and with which weapons.
public sealed partial class QelInventoryWindow
{
    PaperDoll doll = null!;
    HeroPlate hero = null!;
    int wsetShown = int.MinValue;

    /// <summary>-1 for a character with one set or none.</summary>
    static int WeaponSetIndex => Inventory.Instance is { sets.Count: > 1 } inventory ? inventory.sets.IndexOf(inventory.setSelected) : -1;

    void BuildHero(Wiring wiring)
    {
        doll = new(Need("iv_col_l"), Need("iv_col_r"));
        hero = new(Need("iv_doll"));
        wiring.Tap(Need("iv_allstats"), () => LeaveFor(static () => Door<IChakraDoor>.Window?.Open()));
    }

    /// <summary>The numbers come by messages of their own, which may be later than the equipment that changed them.</summary>
    void FollowHeroStats(Wiring wiring)
    {
        if (QelSafeClient.Player is not { } player) return;
        PropertyChangeEventHandler changed = (_, _) => PaintSoon();
        foreach (var property in HeroPlate.Properties)
        {
            player.RegisterPropertyChangeHandler(property, changed);
            wiring.AtEnd(() => player.RemovePropertyChangeHandler(property, changed));
        }
    }

    void PaintHeroPage()
    {
        hero.PaintHero(QelSafeClient.Player);
        PaintWeaponSetLine();
        Need("iv_allstats").Enabled = Door<IChakraDoor>.Window is not null;
        Need<Label>("iv_vend_t").Text = QelVendState.HasRunning ? "My stall" : "Vend";
        doll.Show(OpenGroup, source);
        // A selected socket stays selected with whatever is put into it.
        if (selected.equipSlot is { } slot) selected = Worn(slot) is { IsEmpty: false } worn ? worn : InvSlotRef.None;
        foreach (var socket in doll.Sockets) socket.IsSelected = socket.Ref == selected;
    }

    void PaintWeaponSetLine()
    {
        wsetShown = WeaponSetIndex;
        var line = Need<Label>("iv_wset");
        line.Displayed = wsetShown >= 0;
        line.Text = QelWeaponSwitch.Label(wsetShown);
    }
}
