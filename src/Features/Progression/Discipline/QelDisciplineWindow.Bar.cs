/*
 * Shows the skill bar inside the window and turns a tap on a key into a tap on the slot behind it.
 * BuildBar finds the keys, gives each a ring and must run before the paint methods, which rely on
 * both. PaintBar fills the icons and the hint and ends with PaintRings, which can also run alone.
 */
using Selvane;
using static Qel.QelHudW7Skillbar;

namespace Qel;

// The window's own copy of the skill bar, and the rings on the slots that matter right now.
public sealed partial class QelDisciplineWindow
{
    /// <summary>The row changes its set without a word to the window.</summary>
    const float RingsEveryMs = 160;

    QelHudW7Skillbar skillbar = null!;
    /// <summary>Counted as their keys are.</summary>
    Element[] slots = [];

    /// <summary>
    /// The first row shows slots from 0 or, on set B, from RowLength. The keys after it skip both
    /// sets: key RowLength + 2 is slot 2 * RowLength + 2.
    /// </summary>
    int SlotOfKey(int key) => key < RowLength && !skillbar.SetB ? key : key + RowLength;

    void BuildBar(Wiring wiring)
    {
        Need("dc_barhost").Classes.Set("dc__barhost--touch", !QelDesktopMode.On);
        slots = [.. Enumerable.Range(0, QelHudW7SkillsModule.KeyCount).Select(key => Need(QelHudW7SkillsModule.SlotName(key)))];
        foreach (var (key, slot) in slots.Index())
        {
            slot.Add(new Element { Name = "ring", Classes = { "dc__ring" }, IgnoresPointer = true });
            // Keys of the first row report through liveTap below. The slot is worked out at the
            // tap, since the set may have changed by then.
            if (key >= RowLength) wiring.Click(slot, () => TapSlot(SlotOfKey(key)));
        }
        skillbar = Object.Add<QelHudW7Skillbar>();
        skillbar.liveTap = slot => TapSlot(SlotOfKey(Array.IndexOf(slots, slot)));
        wiring.AtEnd(skillbar.Destroy);
    }

    void PaintBar()
    {
        for (var key = 0; key < RowLength; key++)
        {
            // The row gets the icons of both sets, whichever it shows now.
            skillbar.SetRowIcon(key, setB: false, IconOf(key));
            skillbar.SetRowIcon(key, setB: true, IconOf(key + RowLength));
        }
        for (var key = RowLength; key < slots.Length; key++)
            ApplyLiveIcon(slots[key].FindByClass("slot__icon"), IconOf(SlotOfKey(key)), gateEmpty: true);
        PaintRings();
        Set("dc_bar_hint", armedAbility is { } armed ? $"Tap a slot to place {RichText.Escape(SkillWording.Loc(armed.name))}."
            : moving is null ? "Select a slot to move or clear it."
            : "Tap where it goes, or the same slot to clear it.");
    }

    Picture? IconOf(int slot) => bar.Shown(slot) switch
    {
        SelvaneAbility ability => ability.Icon,
        SelvaneInventoryItem item => item.Icon,
        _ => null,
    };

    void PaintRings()
    {
        foreach (var (key, element) in slots.Index())
        {
            var ring = element.Need("ring").Classes;
            var slot = SlotOfKey(key);
            var isArmed = armedAbility is not null;
            var entry = bar.Shown(slot);
            // With nothing being moved this compares with null and is false for every slot.
            ring.Set("dc__ring--moving", slot == moving);
            ring.Set("dc__ring--free", isArmed && entry is null);
            ring.Set("dc__ring--taken", isArmed && entry is not null);
            // Marks any rank of the chosen skill, but gives way to the rings for placing and
            // moving.
            ring.Set("dc__ring--chosen", !isArmed && slot != moving && sel?.Grants(entry) is true);
        }
    }
}
