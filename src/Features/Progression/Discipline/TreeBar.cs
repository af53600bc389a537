/*
 * Shows the skill bar under the tree and sends taps on it to the hand. Keys count the elements on
 * screen, slots count the places of the bar, and SlotOfKey turns one into the other for the set
 * that shows. Paint writes icons, rings and the hint, while a timer started by Open repeats the
 * rings alone, because a change of set gives the same keys other slots.
 */
using Selvane;
using static Qel.QelHudW7Skillbar;

namespace Qel;

/// <summary>A copy of the skill bar below the tree, with rings on the slots that matter right now.</summary>
sealed class TreeBar
{
    /// <summary>The row changes its set without a word.</summary>
    const float RingsEveryMs = 160;

    readonly Element host;
    readonly Label hint;
    readonly BarPlacement bar;
    readonly SkillHand hand;
    readonly QelHudW7Skillbar skillbar;
    /// <summary>Counted as their keys are.</summary>
    readonly Element[] slots;

    /// <param name="owner">Has the document that the bar is in.</param>
    public TreeBar(Wiring wiring, SceneObject owner, Element host, Label hint, BarPlacement bar, SkillHand hand)
    {
        this.host = host;
        this.hint = hint;
        this.bar = bar;
        this.hand = hand;
        host.Classes.Set("dc__barhost--touch", !QelDesktopMode.On);
        slots = [.. Enumerable.Range(0, QelHudW7SkillsModule.KeyCount).Select(key => host.Need(QelHudW7SkillsModule.SlotName(key)))];
        foreach (var (key, slot) in slots.Index())
        {
            slot.Add(new Element { Name = "ring", Classes = { "dc__ring" }, IgnoresPointer = true });
            // Keys of the row report through liveTap below, so only those after it get a click of
            // their own.
            if (key >= RowLength) wiring.Click(slot, () => hand.TapSlot(SlotOfKey(key)));
        }
        skillbar = owner.Add<QelHudW7Skillbar>();
        // The bar hands over the element, and its place in slots gives the key. The slot is worked
        // out at the tap, from the set showing then.
        skillbar.liveTap = slot => hand.TapSlot(SlotOfKey(Array.IndexOf(slots, slot)));
        // The component is added to the owner here, so it has to be removed along with the wiring.
        wiring.AtEnd(skillbar.Destroy);
    }

    /// <summary>
    /// With a RowLength of 6, key 2 is slot 2 in the first set and slot 8 in set B. Key 6 lies past
    /// the row and is slot 12 in both.
    /// </summary>
    int SlotOfKey(int key) => key < RowLength && !skillbar.SetB ? key : key + RowLength;

    public void Open(Wiring wiring) => wiring.Every(host, RingsEveryMs, PaintRings);

    public void Paint()
    {
        for (var key = 0; key < RowLength; key++)
        {
            // Both sets get their icons, whichever shows, since the row can change sets between
            // two paints.
            skillbar.SetRowIcon(key, setB: false, IconOf(key));
            skillbar.SetRowIcon(key, setB: true, IconOf(key + RowLength));
        }
        for (var key = RowLength; key < slots.Length; key++)
            ApplyLiveIcon(slots[key].FindByClass("slot__icon"), IconOf(SlotOfKey(key)), gateEmpty: true);
        PaintRings();
        hint.Text = hand.ArmedAbility is { } armed ? $"Tap a slot to place {RichText.Escape(SkillWording.Loc(armed.name))}."
            : hand.Moving is null ? "Select a slot to move or clear it."
            : "Tap where it goes, or the same slot to clear it.";
    }

    /// <summary>
    /// Entries of any other kind, and empty slots, have no icon.
    /// </summary>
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
            var isArmed = hand.ArmedAbility is not null;
            var entry = bar.Shown(slot);
            ring.Set("dc__ring--moving", slot == hand.Moving);
            ring.Set("dc__ring--free", isArmed && entry is null);
            ring.Set("dc__ring--taken", isArmed && entry is not null);
            // An armed ability marks slots as free or taken instead, and the slot being moved has
            // its own ring. Otherwise each slot whose entry the chosen skill grants is ringed,
            // which may be more than one.
            ring.Set("dc__ring--chosen", !isArmed && slot != hand.Moving && hand.Sel?.Grants(entry) is true);
        }
    }
}
