/*
 * Connects the skill bar and the buttons around it with the game. Attach hands the bar its
 * handlers, lets each helper wire itself, subscribes to the events for equipment, slots and
 * abilities, and then paints weapon sets and icons once from the present state. Tick paints
 * cooldowns and readiness at each call, and slower things such as icons and badges once per
 * SlowStep. Taps come back through OnTap, which finds the slot's key by its place in the slots
 * array.
 */
using Selvane;

namespace Qel;

/// <summary>Makes the HUD answer the hand: it gives the slots of the bar their meaning, and the buttons around them theirs.</summary>
public sealed partial class QelHudW7SkillsModule : QelHudModule
{
    /// <summary>Seconds between two paintings of what changes slowly.</summary>
    const float SlowStep = 0.5f;

    static QelHudW7SkillsModule? s_live;

    readonly QelHudW7Skillbar bar;
    readonly SlotReadiness readiness;
    readonly FightButtons fighting;
    readonly ConsumableSlots consumables;
    readonly AutomaticUse automaticUse;
    readonly ToolButtons tools;
    readonly PkChip pk;
    double slowAt;

    public QelHudW7SkillsModule(Element root, QelHudW7Skillbar bar, QelHudW7Driver painter)
    {
        this.bar = bar;
        // The index in this array is the key's number, which OnTap and Tick rely on. A slot that
        // isn't found keeps its place as null, so the later keys don't shift.
        slots = [.. Enumerable.Range(0, KeyCount).Select(key => root.Find(SlotName(key)))];
        readiness = new(bar);
        fighting = new(root, bar);
        tools = new(root);
        pk = new(root);
        automaticUse = new(painter);
        consumables = new(root, automaticUse);
    }

    protected override void Attach(Wiring wiring)
    {
        s_live = this;
        // Clears the field only while it still holds this module, so one that attached later stays
        // registered.
        wiring.AtEnd(() => s_live = s_live == this ? null : s_live);

        WireBar(wiring);
        WireArcSlots(wiring);
        readiness.Wire(wiring);
        consumables.Wire(wiring);
        fighting.Wire(wiring);
        pk.Wire(wiring);
        tools.Wire(wiring);

        wiring.Events([EVENTS.EQUIPPED_UPDATE, EVENTS.SLOTS_UPDATE], PaintWeaponSets);
        wiring.Events([EVENTS.ACTION_UPDATE, EVENTS.ABILITY_UPDATE], RefreshIcons);
        PaintWeaponSets();
        RefreshIcons();
    }

    protected override void Tick(double now)
    {
        // Must come before the loop: Cool judges each slot by the mana and target distance read
        // here.
        readiness.SampleQuiet();
        for (var key = 0; key < KeyCount; key++)
            if (slots[key] is { } slot) readiness.Cool(slot, DesktopAbilityAt(ActionOfKey(key)), isAiming: slot == aoeOwner);
        pk.PaintPk();

        if (now < slowAt) return;
        slowAt = now + SlowStep;
        // Icons come when the server has sent them, which no one event tells.
        RefreshIcons();
        fighting.PaintAutoplay();
        consumables.RepaintConsumables();
        automaticUse.Step(now);
        pk.PaintPkChip();
        tools.PaintMenuBadge();
    }

    void WireBar(Wiring wiring)
    {
        bar.liveTap = OnTap;
        bar.liveHold = consumables.OnHold;
        bar.liveWeaponSet = QelWeaponSwitch.Request;
        bar.liveAoeBegin = AoeBegin;
        bar.liveAoeEnd = AoeEnd;
        wiring.AtEnd(() =>
        {
            if (aoeOwner is not null) AoeEnd(aoeOwner, cast: false);
            // If another module has meanwhile put its own handlers on the bar, they must stay.
            if (bar.liveTap?.Target != this) return;
            bar.liveTap = null;
            bar.liveHold = null;
            bar.liveWeaponSet = null;
            bar.liveAoeBegin = null;
            bar.liveAoeEnd = null;
        });
    }

    void OnTap(Element slot)
    {
        if (Array.IndexOf(slots, slot) is >= 0 and var key) Activate(ActionOfKey(key));
        else if (slot.Classes.Has("slot--pet")) QelPetSkillSlots.Use(slot.IndexInParent);
        else consumables.OnTap(slot);
    }

    void PaintWeaponSets()
    {
        if (Inventory.Instance is not { } inventory) return;
        var selected = inventory.sets.IndexOf(inventory.setSelected);
        // A selected set that isn't in the list gives -1, which Observe would take for a change
        // from, say, set 0. The bar shows the first set then.
        if (selected >= 0) QelWeaponSwitch.Observe(selected);
        bar.ShowLiveWeaponSets(inventory.sets.Count, Math.Max(selected, 0));
    }
}
