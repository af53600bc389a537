/*
 * Turns taps into changes of the bar, depending on what the hand holds. At most one of
 * armedAbility and moving is set, as each path that fills one leaves the other empty. Every change
 * goes through ChangeBar, which checks the bar, runs the change and empties the hand.
 */
using Selvane;

namespace Qel;

// What taps on nodes and slots do to the bar. The player's hand holds an ability, or a slot, or nothing.
public sealed partial class QelDisciplineWindow
{
    const string NoBar = "The bar is not loaded yet.";

    /// <summary>Waits for the slot that it goes into.</summary>
    SelvaneAbility? armedAbility;
    /// <summary>The slot that was picked up.</summary>
    int? moving;

    void LetGo()
    {
        armedAbility = null;
        moving = null;
    }

    void TapNode(SkillNode node)
    {
        // Tapping the chosen node again acts as the equip button, but with an ability in hand it
        // only drops that.
        if (node == sel && armedAbility is null)
        {
            EquipPressed();
            return;
        }
        sel = node;
        LetGo();
        Acknowledge();
    }

    void EquipPressed()
    {
        if (sel is not { } node) return;
        if (bar.SlotOf(node) is { } slot) ChangeBar(() => bar.ClearSlot(slot));
        else if (node.Placeable is { } ability) ToggleArmed(ability);
        else Note(node.Rank > 0 ? "Passive skills are always on." : "Learn this skill to equip it.");
    }

    void ToggleArmed(SelvaneAbility ability)
    {
        armedAbility = armedAbility is null ? ability : null;
        moving = null;
        Acknowledge();
    }

    void TapSlot(int slot)
    {
        // The order decides: an armed ability is placed first, the picked-up slot is cleared by
        // its own tap, and another slot is swapped with it. An empty slot does nothing for an
        // empty hand.
        if (!src.BarReady) Note(NoBar);
        else if (armedAbility is { } ability) ChangeBar(() => bar.Place(slot, ability));
        else if (moving == slot) ChangeBar(() => bar.ClearSlot(slot));
        else if (moving is { } from) ChangeBar(() => bar.Swap(from, slot));
        else if (bar.Shown(slot) is { } entry)
        {
            moving = slot;
            sel = tree.NodeOfAbility(entry) ?? sel;
            Acknowledge();
        }
    }

    void ChangeBar(Action change)
    {
        if (!src.BarReady)
        {
            Note(NoBar);
            return;
        }
        change();
        LetGo();
        QelUIAudio.Confirm();
        PaintSoon();
    }

    void Acknowledge()
    {
        QelUIAudio.Tick();
        PaintSoon();
    }
}
